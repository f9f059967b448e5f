#pragma once

#include <string>

#include "game/rules/Table.h"

namespace game {

// A line that somebody says.
struct Rule_talk {
    int nType = 0;
    std::string strIntro;

    COLUMNS(nType, strIntro)
};

// How talkative people are in battle, by the names of their tables.
struct TalkPace {
    int RATE;       // the chance of a line, in percent
    int LIEF = 75;  // frames that its bubble stays
};
inline constexpr TalkPace Rule_tankTalk{.RATE = 60};        // the player's general as the battle begins
inline constexpr TalkPace Rule_tankTalkTwo{.RATE = 50};     // … as he meets the enemy's
inline constexpr TalkPace Rule_tankTalkThree{.RATE = 100};  // … when he has won
inline constexpr TalkPace Rule_BossTalk{.RATE = 50};        // the enemy's general, and his soldiers
inline constexpr TalkPace Rule_BossTalkTwo{.RATE = 100};    // … when he has won
inline constexpr TalkPace Rule_fuGenTalk{.RATE = 50};       // the generals of the lanes
inline constexpr TalkPace Rule_fuGenTalkTwo{.RATE = 50};

}  // namespace game
