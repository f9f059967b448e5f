/*
 * Turns text between UTF-8, UTF-16 and UTF-32, with single characters as the common ground.
 * `stepAt` reads one character from UTF-8 and `append` writes one back; `toUtf16` and the length
 * and prefix functions build on `toUtf32`. Bytes that don't decode and halves of a pair standing
 * alone become U+FFFD instead of an error. The functions below them work on plain bytes, and the
 * views from `split` and `trimmed` point into the caller's text, which has to outlive them.
 */
#include "kit/base/Utf8.h"

#include <algorithm>

namespace kit {
namespace {

constexpr char32_t BROKEN = 0xFFFD;
constexpr char32_t FIRST_PAIR = 0x10000;  // from here on UTF-16 needs two units

bool isFirstOfPair(char32_t unit) {
    return unit >= 0xD800 && unit < 0xDC00;
}
bool isSecondOfPair(char32_t unit) {
    return unit >= 0xDC00 && unit < 0xE000;
}

struct Step {
    char32_t character;
    std::size_t length;  // bytes
};

// Needs a text that is not empty. A fault costs one byte, so reading moves on and picks up at the
// next sound character: E2 82 41 gives U+FFFD twice, then "A".
Step stepAt(std::string_view text) {
    const auto byte = [&](std::size_t i) { return static_cast<unsigned char>(text[i]); };
    const unsigned char first = byte(0);
    if (first < 0x80) return {first, 1};

    const std::size_t length = first >= 0xF0 ? 4 : first >= 0xE0 ? 3 : 2;
    constexpr char32_t SMALLEST[] = {0, 0, 0x80, 0x800, FIRST_PAIR};
    // 80 to BF only continue a character, C0 and C1 could only start an overlong one, and above F4
    // lies nothing in Unicode. The length has to be checked before the loop reads the following
    // bytes.
    if (first < 0xC2 || first > 0xF4 || text.size() < length) return {BROKEN, 1};
    // Keeps the payload of the first byte: for E2 82 AC the mask is 0F, which leaves 2, then 82,
    // then 20AC, the euro sign.
    char32_t character = first & (0x7F >> length);
    for (std::size_t i = 1; i < length; ++i) {
        if ((byte(i) & 0xC0) != 0x80) return {BROKEN, 1};
        character = character << 6 | (byte(i) & 0x3F);
    }
    const bool isHalf = isFirstOfPair(character) || isSecondOfPair(character);
    // Refuses what has the right shape but a forbidden value, such as E0 80 80, a zero spelt in
    // three bytes.
    if (isHalf || character < SMALLEST[length] || character > 0x10FFFF) return {BROKEN, 1};
    return {character, length};
}

// The first byte tells how many follow, with six bits each.
void append(std::string& text, char32_t c) {
    constexpr char32_t FIRST_BYTES[] = {0, 0xC0, 0xE0, 0xF0};
    if (isFirstOfPair(c) || isSecondOfPair(c)) c = BROKEN;  // one half alone
    int following = c < 0x80 ? 0 : c < 0x800 ? 1 : c < FIRST_PAIR ? 2 : 3;
    text += static_cast<char>(FIRST_BYTES[following] | c >> 6 * following);
    while (following-- > 0) text += static_cast<char>(0x80 | (c >> 6 * following & 0x3F));
}

}  // namespace

bool isUtf8(std::string_view text) {
    // A U+FFFD that was really in the text comes back as the same three bytes, so it counts as
    // sound.
    return toUtf8(toUtf32(text)) == text;  // nothing had to be replaced
}

std::size_t utf16Length(std::string_view text) {
    return toUtf16(text).size();
}

std::u32string toUtf32(std::string_view text) {
    std::u32string characters;
    while (!text.empty()) {
        const auto [character, length] = stepAt(text);
        characters += character;
        text.remove_prefix(length);
    }
    return characters;
}

std::u16string toUtf16(std::string_view text) {
    std::u16string units;
    for (const char32_t c : toUtf32(text)) {
        if (c < FIRST_PAIR) {
            units += static_cast<char16_t>(c);
        } else {
            // U+1F600 less 10000 is F600: the upper ten bits give D83D, the lower ten DE00.
            units += static_cast<char16_t>(0xD800 + ((c - FIRST_PAIR) >> 10));
            units += static_cast<char16_t>(0xDC00 + ((c - FIRST_PAIR) & 0x3FF));
        }
    }
    return units;
}

std::string toUtf8(std::u16string_view text) {
    std::u32string characters;
    // A first half waits as a character of its own until the next unit completes it. One that
    // stays alone is replaced in `append`.
    for (const char16_t unit : text)
        if (isSecondOfPair(unit) && !characters.empty() && isFirstOfPair(characters.back()))
            characters.back() = FIRST_PAIR + ((characters.back() - 0xD800) << 10) + (unit - 0xDC00);
        else
            characters += unit;
    return toUtf8(characters);
}

std::string toUtf8(std::u32string_view text) {
    std::string bytes;
    for (const char32_t c : text) append(bytes, c);
    return bytes;
}

std::string toUtf8(char32_t character) {
    return toUtf8(std::u32string_view(&character, 1));
}

std::string utf16Prefix(std::string_view text, std::size_t units) {
    std::u16string prefix = toUtf16(text).substr(0, units);
    // The cut may fall inside a pair; its first half goes, so the result can be one unit shorter
    // than asked.
    if (!prefix.empty() && isFirstOfPair(prefix.back())) prefix.pop_back();
    return toUtf8(prefix);
}

// Gives one part more than there are separators: "a,,b" by "," gives "a", "" and "b", and an empty
// text gives one empty part. `by` needs at least one byte, as the loop advances by it.
std::vector<std::string_view> split(std::string_view text, std::string_view by) {
    std::vector<std::string_view> parts;
    for (std::size_t found; (found = text.find(by)) != std::string_view::npos; text.remove_prefix(found + by.size()))
        parts.push_back(text.substr(0, found));
    parts.push_back(text);
    return parts;
}

std::string_view trimmed(std::string_view text) {
    constexpr std::string_view BLANKS = " \t\r\n";
    const std::size_t begin = text.find_first_not_of(BLANKS);
    if (begin == std::string_view::npos) return {};
    return text.substr(begin, text.find_last_not_of(BLANKS) - begin + 1);
}

std::string replaced(std::string text, std::string_view old, std::string_view fresh) {
    // Goes on behind the inserted text, so a `fresh` that contains `old` is not replaced again:
    // "aa" with "a" to "aa" ends as "aaaa".
    for (std::size_t at = text.find(old); at != std::string::npos; at = text.find(old, at + fresh.size()))
        text.replace(at, old.size(), fresh);
    return text;
}

std::string lowerCase(std::string text) {
    std::transform(text.begin(), text.end(), text.begin(),
                   [](char c) { return c >= 'A' && c <= 'Z' ? static_cast<char>(c + 'a' - 'A') : c; });
    return text;
}

}  // namespace kit
