#pragma once

#include <string>
#include <string_view>

#include "game/rules/Table.h"
#include "kit/base/Substitute.h"

// What the game says, by key.
namespace game::Language {

struct Message {
    std::string key, text;

    COLUMNS(key, text)
};

extern const DataTable<Message> messages;

std::string_view text(std::string_view key);  // empty when there is none

// The text with the arguments in its places {0}, {1}, {2}.
template <class... Arguments>
std::string msg(std::string_view key, const Arguments&... arguments) {
    return kit::substitute(text(key), arguments...);
}

}  // namespace game::Language
