#pragma once

#include <string>

#include "game/rules/Table.h"

namespace game {

// A line that somebody says.
struct Rule_talk {
    int nType = 0;
    std::string strIntro;

    COLUMNS(nType, strIntro)
    int key() const { return nType; }
};

}  // namespace game
