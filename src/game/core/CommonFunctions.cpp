/*
 * Cleans and checks what players type, by a list of banned patterns and by escaping markup.
 * CommonInit() fills the list, which filter() and checkIllegal() then share. The filters return a
 * changed copy, while the checks only answer, and true means that the text is unfit.
 */
#include "game/core/CommonFunctions.h"

#include <algorithm>
#include <vector>

#include "game/core/StringUtil.h"
#include "kit/base/Pattern.h"
#include "kit/base/Resource.h"
#include "kit/base/Utf8.h"

namespace game::CommonFunctions {
namespace {

std::vector<kit::Pattern> bannedWords;

std::string withOneBlankForMany(std::string_view text) {
    static const kit::Pattern BLANKS = *kit::Pattern::read("\\s+");
    return BLANKS.replaceAll(text, " ");
}

std::string withoutTags(std::string_view text) {
    return kit::replaced(kit::replaced(std::string(text), "<", "&lt;"), ">", "&gt;");
}

// Who has typed "&lt;" means that.
std::string withoutEntities(std::string_view text) {
    // Only an ampersand that begins an entity is escaped: "&lt;" becomes "&amp;lt;", but "a & b"
    // stays.
    static const kit::Pattern BEGIN = *kit::Pattern::read("&(?=#?\\w+;)");
    return BEGIN.replaceAll(text, "&amp;");
}

bool isLetterOrDigit(char32_t c) {
    const bool latin = (c >= 'A' && c <= 'Z') || (c >= 'a' && c <= 'z') || (c >= '0' && c <= '9');
    // The Korean ranges are the single letters (compatibility jamo) and the composed syllables.
    const bool korean = (c >= 0x3131 && c <= 0x318E) || (c >= 0xAC00 && c <= 0xD7A3);
    return latin || korean;
}

}  // namespace

void CommonInit() {
    // Emptied first, so that loading again does not double the list.
    bannedWords.clear();
    for (const std::string_view line : kit::split(kit::resource("words/banned.txt"), "\n")) {
        const std::string_view word = kit::trimmed(line);
        if (word.empty()) continue;
        const auto pattern = kit::Pattern::read(word);
        if (!pattern) throw std::runtime_error("words/banned.txt: this is no pattern: " + std::string(word));
        bannedWords.push_back(*pattern);
    }
}

std::string filter(std::string_view content) {
    std::string text(content);
    // Each pattern works on what the ones before it have left, their stars included.
    for (const kit::Pattern& word : bannedWords) text = word.replaceAll(text, "***");
    return filterHtml(withoutEntities(text));
}

std::string plain(std::string_view words) {
    // Entities go first; the other way round, the "&lt;" made from a "<" would be escaped once
    // more.
    return withoutTags(withoutEntities(words));
}

std::string filterHtml(std::string_view content) {
    // "it's  <3" with its two blanks becomes "its &lt;3".
    return kit::replaced(withOneBlankForMany(withoutTags(content)), "'", "");
}

bool checkIllegal(std::string_view content) {
    const auto occurs = [&](const kit::Pattern& word) { return word.matches(content); };
    return std::any_of(bannedWords.begin(), bannedWords.end(), occurs) ||
           content.find_first_of("<>") != std::string_view::npos;
}

bool checkNullText(std::string_view content) {
    return !StringUtil::hasText(content);
}

bool checkChar(std::string_view content) {
    const std::u32string characters = kit::toUtf32(content);
    // Counted in whole characters, because a Korean one takes several bytes in UTF-8. An empty
    // text gives false.
    return !std::all_of(characters.begin(), characters.end(), isLetterOrDigit);
}

}  // namespace game::CommonFunctions
