#pragma once

#include "kit/base/Value.h"

namespace game {

using kit::Value;

// The stable calls horses and the pet shrine calls pets: by an item or for ingots, one at a time or ten at once. Their
// dialogs ask; here the server's answers are heard and paid for, and the dialogs get what is offered.
struct AnimalOffers;
extern const AnimalOffers STABLE_OFFERS, PET_OFFERS;

void animalsListed(const AnimalOffers& offers, int messageId, const Value& reply);
void animalsRefreshed(const AnimalOffers& offers, int messageId, const Value& reply);
void manyAnimalsRefreshed(const AnimalOffers& offers, int messageId, const Value& reply);
void animalRecruited(const AnimalOffers& offers, int messageId, const Value& reply);

}  // namespace game
