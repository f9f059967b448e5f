#pragma once

#include "game/core/Prompts.h"
#include "game/rules/Language.h"

namespace game {

// The player reads a text of data/texts for a moment.
void say(std::string_view key, const auto&... arguments) {
    GlobalMessage::showMsg(Language::msg(key, arguments...));
}

}  // namespace game
