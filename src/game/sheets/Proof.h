#pragma once

#include "kit/base/Value.h"

namespace game {

// What a designer has misspelt would be passed over without a word, and a player would see it. An error names it here.

void proofreadTheme(const kit::Value& looks);  // its colours
bool isDrawn(std::string_view picture);        // "UI:gold"; unpacks whole atlases
void proofreadSheet(const kit::Value& sheet);  // kinds of items, what each takes, styles, colours and messages

}  // namespace game
