#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "kit/base/Substitute.h"

namespace game::StringUtil {

using kit::substitute;  // "{0}", "{1}" … by the arguments

bool hasLength(std::string_view text);
bool hasText(std::string_view text);  // more than blanks
bool isWhitespace(char character);
std::string trim(std::string_view text, bool left = true, bool right = true);

// An empty text equals nothing and begins and ends nothing.
bool equals(std::string_view one, std::string_view other, bool ignoreCase = false);
bool isPrefix(std::string_view text, std::string_view prefix, bool ignoreCase = false);
bool isSuffix(std::string_view text, std::string_view suffix, bool ignoreCase = false);

std::string repeat(std::string_view text, int times);  // a negative number counts as once

// What is replaced is a pattern.
std::string replacePrefix(std::string_view text, std::string_view prefix, std::string_view by, bool ignoreCase = false);
std::string replaceSuffix(std::string_view text, std::string_view suffix, std::string_view by, bool ignoreCase = false);

// The characters that a rule such as "0-9a-z" allows; "^" turns it round from there on. No rule allows all.
std::string restrict(std::string_view text, std::optional<std::string_view> rule);

std::optional<std::string> toByteArray(std::string_view text, bool isCompress = false);
std::optional<std::string> fromByteArray(std::string_view bytes, bool isUncompress = false);

}  // namespace game::StringUtil
