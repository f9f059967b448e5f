#pragma once

#include "game/battle/BattleContext.h"

namespace game {

// The battle of a solo level against a player who is up to it, without a server.
ZovadIzizData arenaBattle(int level, std::int32_t seed);

// … with soldiers of his own, and a general whom he steers himself.
ZovadIzizData steeredBattle(int level, std::int32_t seed);

// The one battle of the program that needs nothing else.
ZovadIzizData directBattle();

// Plays for the player: casts each skill as soon as it is ready, and strikes across the screen when he may.
void playOn(BattleContext& battle);

}  // namespace game
