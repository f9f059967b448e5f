#pragma once

#include <cstddef>
#include <string>
#include <string_view>
#include <vector>

namespace kit {

// Texts are UTF-8. Lengths and places that players and messages count are in UTF-16 units, as in the game's rules.
bool isUtf8(std::string_view text);
std::size_t utf16Length(std::string_view text);
std::u16string toUtf16(std::string_view text);  // what is no UTF-8 becomes U+FFFD
std::u32string toUtf32(std::string_view text);
std::string toUtf8(std::u16string_view text);
std::string toUtf8(std::u32string_view text);
std::string toUtf8(char32_t character);
std::string utf16Prefix(std::string_view text, std::size_t units);  // never half a character

std::vector<std::string_view> split(std::string_view text, std::string_view by);
std::string_view trimmed(std::string_view text);  // without outer blanks, tabs and line ends
std::string replaced(std::string text, std::string_view old, std::string_view fresh);
std::string lowerCase(std::string text);  // A to Z only

}  // namespace kit
