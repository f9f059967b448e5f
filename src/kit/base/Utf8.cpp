#include "kit/base/Utf8.h"

#include <algorithm>

namespace kit {
namespace {

constexpr char32_t BROKEN = 0xFFFD;
constexpr char32_t FIRST_PAIR = 0x10000;  // from here on UTF-16 needs two units

struct Step {
    char32_t character;
    std::size_t length;  // bytes
    bool valid;
};

Step stepAt(std::string_view text) {
    const auto byte = [&](std::size_t i) { return static_cast<unsigned char>(text[i]); };
    const unsigned char first = byte(0);
    if (first < 0x80) return {first, 1, true};

    const std::size_t length = first >= 0xF0 ? 4 : first >= 0xE0 ? 3 : 2;
    constexpr char32_t SMALLEST[] = {0, 0, 0x80, 0x800, FIRST_PAIR};
    if (first < 0xC2 || first > 0xF4 || text.size() < length) return {BROKEN, 1, false};
    char32_t character = first & (0x7F >> length);
    for (std::size_t i = 1; i < length; ++i) {
        if ((byte(i) & 0xC0) != 0x80) return {BROKEN, 1, false};
        character = character << 6 | (byte(i) & 0x3F);
    }
    const bool surrogate = character >= 0xD800 && character < 0xE000;
    if (surrogate || character < SMALLEST[length] || character > 0x10FFFF) return {BROKEN, 1, false};
    return {character, length, true};
}

template <class Visit>
void eachCharacter(std::string_view text, Visit visit) {
    while (!text.empty()) {
        const Step step = stepAt(text);
        if (!visit(step)) return;
        text.remove_prefix(step.length);
    }
}

void append(std::string& text, char32_t c) {
    const auto tail = [&](int shift) { text += static_cast<char>(0x80 | (c >> shift & 0x3F)); };
    if (c < 0x80) {
        text += static_cast<char>(c);
    } else if (c < 0x800) {
        text += static_cast<char>(0xC0 | c >> 6);
        tail(0);
    } else if (c < FIRST_PAIR) {
        text += static_cast<char>(0xE0 | c >> 12);
        tail(6), tail(0);
    } else {
        text += static_cast<char>(0xF0 | c >> 18);
        tail(12), tail(6), tail(0);
    }
}

}  // namespace

bool isUtf8(std::string_view text) {
    bool valid = true;
    eachCharacter(text, [&](const Step& step) { return valid = step.valid; });
    return valid;
}

std::size_t utf16Length(std::string_view text) {
    std::size_t length = 0;
    eachCharacter(text, [&](const Step& step) { return length += step.character < FIRST_PAIR ? 1 : 2, true; });
    return length;
}

std::u32string toUtf32(std::string_view text) {
    std::u32string characters;
    eachCharacter(text, [&](const Step& step) { return characters += step.character, true; });
    return characters;
}

std::u16string toUtf16(std::string_view text) {
    std::u16string units;
    eachCharacter(text, [&](const Step& step) {
        const char32_t c = step.character;
        if (c < FIRST_PAIR) {
            units += static_cast<char16_t>(c);
        } else {
            units += static_cast<char16_t>(0xD800 + ((c - FIRST_PAIR) >> 10));
            units += static_cast<char16_t>(0xDC00 + ((c - FIRST_PAIR) & 0x3FF));
        }
        return true;
    });
    return units;
}

std::string toUtf8(std::u16string_view text) {
    std::string bytes;
    for (std::size_t i = 0; i < text.size(); ++i) {
        const bool high = text[i] >= 0xD800 && text[i] < 0xDC00;
        const bool paired = high && i + 1 < text.size() && text[i + 1] >= 0xDC00 && text[i + 1] < 0xE000;
        if (paired) {
            append(bytes, FIRST_PAIR + ((text[i] - 0xD800) << 10) + (text[i + 1] - 0xDC00));
            ++i;
        } else {
            append(bytes, text[i] >= 0xD800 && text[i] < 0xE000 ? BROKEN : text[i]);
        }
    }
    return bytes;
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
    std::size_t bytes = 0, used = 0;
    eachCharacter(text, [&](const Step& step) {
        used += step.character < FIRST_PAIR ? 1 : 2;
        if (used > units) return false;
        bytes += step.length;
        return true;
    });
    return std::string(text.substr(0, bytes));
}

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
