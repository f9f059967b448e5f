#pragma once

#include "game/core/AppFacade.h"

namespace game {

// Changing one piece that a general wears for another takes two requests: off with the old one, then on with the new
// one. Both can be refused, and other pieces may change hands meanwhile.
namespace EquipmentChange {

void begin(int gid, int wanted);  // its first request has just been sent
bool tookOff(int piece);          // true: it was the old one of a change, which goes on
bool putOn(int piece);            // true: this was the end of a change

// One of its requests, or all that wait for such an answer when nobody knows what was asked.
enum Step { OFF, ON };
void refused(Step step, const Value& question);

void forget();  // the connection is new, or the player is

}  // namespace EquipmentChange

// Hears what other screens do with a general's things, whether the command room is open or not.
class CommandRoomMediator : public Mediator {
public:
    static constexpr std::string_view NAME = "COMMANDROOM_MEDIATOR";
    // A worn piece is taken off for another one. Body: gid, and equipid of the new one.
    static constexpr std::string_view CHANGEEQUIPTAKEOFF = "CHANGEEQUIPTAKEOFF";

    CommandRoomMediator();
};

}  // namespace game
