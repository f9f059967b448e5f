#include "game/rules/LangChat.h"

#include <algorithm>
#include <ranges>
#include <stdexcept>

#include "kit/base/Resource.h"
#include "kit/base/Utf8.h"

namespace game {
namespace {

std::vector<std::string> partsOf(std::string_view line) {
    std::vector<std::string> parts;
    for (const std::string_view piece : kit::split(line, "[") | std::views::drop(1)) {
        const std::string part(piece.substr(0, piece.find(']')));
        parts.push_back(kit::replaced(kit::replaced(part, "\\n", "\n"), "\\t", "\t"));
    }
    return parts;
}

}  // namespace

// A phrase is a line with its key in double quotes, and a line with its parts in square brackets.
LangChat::Phrases LangChat::parse(std::string_view file) {
    Phrases phrases;
    const std::string text = kit::replaced(std::string(file), "\r\n", "\n") + "\n";
    const std::vector<std::string_view> lines = kit::split(text, "\n");
    const auto expect = [&](bool holds, std::size_t line, const char* what) {
        if (!holds)
            throw std::runtime_error("texts/LanguageChat.txt, line " + std::to_string(line + 1) + ": " + what +
                                     " is missing in " + std::string(lines[line]));
    };
    for (std::size_t i = 0; i + 1 < lines.size(); ++i) {
        if (kit::trimmed(lines[i]).empty()) continue;
        const std::size_t quote = lines[i].find('"');  // the first line may begin with a byte-order mark
        expect(quote != lines[i].npos && quote + 2 < lines[i].size() && lines[i].back() == '"', i, "a \"");
        const std::string_view key = lines[i].substr(quote + 1, lines[i].size() - quote - 2);
        const std::string_view parts = lines[++i];
        expect(std::ranges::count(parts, '[') == std::ranges::count(parts, ']'), i, "a bracket");
        phrases[std::string(key)] = partsOf(parts);
    }
    return phrases;
}

const LangChat::Phrases& LangChat::phrases() {
    static const Phrases phrases = parse(kit::resource("texts/LanguageChat.txt"));
    return phrases;
}

std::string LangChat::joined(const Phrases& phrases, std::string_view key, const std::vector<kit::Value>& arguments) {
    const auto phrase = phrases.find(key);
    if (phrase == phrases.end()) return {};
    const std::vector<std::string>& parts = phrase->second;
    std::string text = parts.empty() ? "" : parts[0];
    for (std::size_t i = 0; i < arguments.size(); ++i)
        text += arguments[i].asText() + (i + 1 < parts.size() ? parts[i + 1] : "");
    return text;
}

}  // namespace game
