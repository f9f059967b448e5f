#pragma once

#include <string>

#include "game/battle/SlotList.h"

namespace game {

// What happened and passes at once: views show it, or play it.
struct BattleEvent {
    enum Kind {
        NUMBER,     // `amount` rises over `unit`, looking like `id`, a Look
        EFFECT,     // the effect `id` at (x, y) for `amount` frames; it follows `unit` if there is one
        BANNER,     // `unit` calls out the skill `id`
        READY,      // the general `amount` could cast the skill `id`
        FLASH,      // `unit` does
        SHAKEN,     // the figure of `unit` trembles under a blow
        EVADED,     // … hops back from one
        ARROW_HIT,  // one of the player's arrows hit: the counter goes up
        SWEEP_HIT,  // a stroke of his finger did
        FALLEN,     // `unit` cries out and dies
        TALK,       // `unit` says `text` for `amount` frames; without a unit it is somebody of the bar
        SOUND,      // `text`
        MUSIC,      // `text`
        TOAST,      // the message `text`
        LOG,        // the line `text`, for the server as well
        WAVES,      // how the enemy's soldiers are spread, as lines for developers
        TRIUMPH,    // the enemy's general fell
        REPORT,     // it is over: the server may hear of it
    };
    enum Look { PLAIN, CRITICAL, HEAL, MISS };

    Kind kind;
    Handle unit = {};
    int id = 0, amount = 0;
    double x = 0, y = 0, direction = 0;
    int picture = 0;  // which of the three sparks
    std::string text = {};
};

}  // namespace game
