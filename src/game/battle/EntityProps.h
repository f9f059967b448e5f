#pragma once

#include "game/battle/ViewEntity.h"

namespace game {

// Silver, food or a chest that somebody left. It pops out to where it lies, (posX, posY); `viewStep` counts the frames
// of each state.
struct EntityProps : ViewEntity {
    static constexpr int SILVER = -1, FOOD = -2, CHEST = 0;  // its mode
    enum State {
        POPPING,  // from (fromX, fromY), first in an arc that rises by `rise` to half the way
        LYING,
        TAKEN,   // rises over the field; food goes to `receiver`
        FLYING,  // silver, to the upper left corner of the screen
        FADING,  // a chest that nobody can open
    };
    static constexpr int ARC = 12, FALL = 15;  // frames of popping out
    static constexpr int RISE = 12, GROW = 9, VANISH = 9, SWING = 24, FADE = 6;

    State state = POPPING;
    double fromX = 0, fromY = 0, rise = 0;
    int blood_type = 0;  // of food: how much it heals
    int lifeCount = 200;
    int flight = 0;  // frames to the corner
    Handle receiver;

    void enter(State next) { state = next, viewStep = 0; }
};

}  // namespace game
