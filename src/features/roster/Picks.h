#pragma once

#include <string>
#include <vector>

#include "game/model/GeneralArrModel.h"
#include "game/rules/Generals.h"

namespace game {

// Generals who are picked to be given up, so that another one soars.
namespace Picks {

int count();
bool has(int gid);
std::string names();
int strength();                                                 // of all together
std::vector<GeneralPtr> candidates(const GeneralData& target);  // who rests, but never the captain

// Into that place, or the first free one when it is taken or -1. False: there is none.
bool add(int gid, int place = -1);
void remove(int gid);
void renew(const GeneralData& target);  // only those stay who can still be given up

SoaringNeed need(const GeneralData& target);         // for as many as are picked
std::string_view whyNot(const GeneralData& target);  // the key of the text that the player reads; empty: they suffice

}  // namespace Picks
}  // namespace game
