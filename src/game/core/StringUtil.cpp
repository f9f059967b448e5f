#include "game/core/StringUtil.h"

#include "kit/base/Pattern.h"
#include "kit/base/Utf8.h"
#include "kit/base/Zlib.h"

namespace game::StringUtil {
namespace {

constexpr std::string_view BLANKS = " \t\r\n\f";

std::string replacedOnce(std::string_view text, const std::string& expression, std::string_view by, bool ignoreCase) {
    const auto pattern = kit::Pattern::read((ignoreCase ? "(?i)" : "") + expression);
    return pattern ? pattern->replaceAll(text, by) : std::string(text);
}

// Later rules override earlier ones, so each character hears them all.
bool isAllowed(char32_t character, const std::u32string& rule) {
    bool allowed = !rule.empty() && rule[0] == U'^';
    bool allows = true, inRange = false;
    char32_t previous = 0;
    for (std::size_t i = 0; i < rule.size(); ++i) {
        const bool escaped = rule[i] == U'\\' && i + 1 < rule.size();
        if (!escaped && rule[i] == U'^') {
            allows = !allows;
        } else if (!escaped && rule[i] == U'-') {
            inRange = true;
        } else {
            const char32_t literal = escaped ? rule[++i] : rule[i];
            const char32_t first = inRange ? previous : literal;
            if (character >= first && character <= literal) allowed = allows;
            previous = inRange ? 0 : literal;
            inRange = false;
        }
    }
    return allowed;
}

}  // namespace

bool hasLength(std::string_view text) {
    return !text.empty();
}

bool hasText(std::string_view text) {
    return !trim(text).empty();
}

bool isWhitespace(char character) {
    return BLANKS.find(character) != std::string_view::npos;
}

std::string trim(std::string_view text, bool left, bool right) {
    while (left && !text.empty() && isWhitespace(text.front())) text.remove_prefix(1);
    while (right && !text.empty() && isWhitespace(text.back())) text.remove_suffix(1);
    return std::string(text);
}

bool equals(std::string_view one, std::string_view other, bool ignoreCase) {
    if (one.empty() || other.empty()) return false;
    return ignoreCase ? kit::lowerCase(std::string(one)) == kit::lowerCase(std::string(other)) : one == other;
}

bool isPrefix(std::string_view text, std::string_view prefix, bool ignoreCase) {
    return equals(text.substr(0, prefix.size()), prefix, ignoreCase);
}

bool isSuffix(std::string_view text, std::string_view suffix, bool ignoreCase) {
    return text.size() >= suffix.size() && equals(text.substr(text.size() - suffix.size()), suffix, ignoreCase);
}

std::string repeat(std::string_view text, int times) {
    std::string repeated;
    for (int i = 0; i < (times < 0 ? 1 : times); ++i) repeated += text;
    return repeated;
}

std::string replacePrefix(std::string_view text, std::string_view prefix, std::string_view by, bool ignoreCase) {
    return replacedOnce(text, "^" + std::string(prefix), by, ignoreCase);
}

std::string replaceSuffix(std::string_view text, std::string_view suffix, std::string_view by, bool ignoreCase) {
    return replacedOnce(text, std::string(suffix) + "$", by, ignoreCase);
}

std::string restrict(std::string_view text, std::optional<std::string_view> rule) {
    if (!rule) return std::string(text);
    const std::u32string characters = kit::toUtf32(*rule);
    std::u32string kept;
    for (const char32_t character : kit::toUtf32(text))
        if (isAllowed(character, characters)) kept += character;
    return kit::toUtf8(kept);
}

std::optional<std::string> toByteArray(std::string_view text, bool isCompress) {
    if (text.empty()) return std::nullopt;
    return isCompress ? kit::packed(text) : std::string(text);
}

std::optional<std::string> fromByteArray(std::string_view bytes, bool isUncompress) {
    return isUncompress ? kit::unpacked(bytes) : std::string(bytes);
}

}  // namespace game::StringUtil
