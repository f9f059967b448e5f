#include <map>
#include <set>

#include "app/proofread/Proofreaders.h"
#include "features/tutorial/Lesson.h"
#include "game/assets/ThemeFile.h"
#include "game/core/MenuFile.h"
#include "game/rules/Language.h"
#include "kit/base/Utf8.h"
#include "kit/display/TextLayout.h"

namespace game {
namespace {

std::string withoutComments(const std::string& text) {
    std::string rest;
    for (const std::string_view line : kit::split(text, "\n")) rest.append(line.substr(0, line.find("//"))) += '\n';
    return rest;
}

void expectMessages(const Complain& complain, const std::vector<std::string_view>& pieces) {
    for (std::size_t i = 1; i + 1 < pieces.size(); ++i) {
        const std::string_view before = pieces[i - 1], key = pieces[i], behind = pieces[i + 1];
        const bool isWhole = behind.starts_with(')') || behind.starts_with(',');  // not "infantry_" and a number
        if (isWhole && (before.ends_with("msg(") || before.ends_with("say(")) && Language::text(key).empty())
            complain("texts/messages.tsv: there is no " + std::string(key));
    }
}

void expectNoGap(const Complain& complain, const Language::Message& message) {
    const auto place = [](int number) { return "{" + std::to_string(number) + "}"; };
    const auto has = [&](int number) { return message.text.find(place(number)) != std::string::npos; };
    for (int i = 1; i < 10; ++i)
        if (has(i) && !has(i - 1))
            complain("texts/messages.tsv, " + message.key + ": there is " + place(i) + ", and no " + place(i - 1));
}

using Expect = std::function<void(std::string_view name, const std::string& where)>;

void expectLessons(const Complain& complain, const Expect& expect) {
    for (const auto& [id, lesson] : Lesson::all())
        for (const LessonStep& step : lesson.steps) {
            const std::string where = "newer.xml, lesson " + std::to_string(id);
            for (const std::string& name : {step.talkfun, step.father, step.tip["tar"].text(), step.nextCond})
                expect(name, where);
            const bool isRead = !step.talk.empty() || !step.rect.empty();
            if (isRead != (step.nextCond == "click_talk"))
                complain(where + ": a step with something to read ends with click_talk, and no other does");
            if (step.nextCond.empty()) complain(where + ": a step has no nextCond, and would never end");
        }
}

void expectStyles(const Expect& expect) {
    const auto expectAll = [&](const auto& styles) {
        for (const auto& [style, look] : styles) expect(style, "theme.json");
    };
    const ThemeFile& theme = ThemeFile::instance();
    expectAll(theme.labels), expectAll(theme.buttons), expectAll(theme.inputs), expectAll(theme.groupLines);
}

}  // namespace

void proofreadMarkup(const Complain& complain) {
    eachFile("data", ".tsv", [&](const std::filesystem::path& file, const std::string& table) {
        int number = 0;
        for (const std::string_view line : kit::split(table, "\n")) {
            const std::string fault = kit::markupFault(withColours(std::string(line)));
            const std::string row =
                std::to_string(++number) + " (" + std::string(line.substr(0, line.find('\t'))) + ')';
            if (!fault.empty()) complain(file.lexically_relative("data").string() + ", line " + row + ": " + fault);
        }
    });
}

void proofreadCode(const Complain& complain) {
    std::map<std::filesystem::path, std::string> files;
    for (const char* ending : {".cpp", ".h", ".json"})
        for (const char* folder : {"src", "data/screens"})
            eachFile(folder, ending, [&](const auto& file, const auto& text) { files[file] = withoutComments(text); });

    std::set<std::string_view> names;  // cut at its quotes, a text falls into names and what stands between them
    std::vector<std::pair<std::string_view, std::string>> words;  // of screens, and where they stand
    for (const auto& [file, text] : files) {
        const std::vector<std::string_view> pieces = kit::split(text, "\"");
        names.insert(pieces.begin(), pieces.end());
        expectMessages(complain, pieces);
        for (const std::string_view piece : pieces)
            if (piece.starts_with('$') && file.extension() == ".json")
                words.emplace_back(piece.substr(1), file.lexically_relative("data").string());
    }

    const Expect expect = [&](std::string_view name, const std::string& where) {
        const std::string_view family = name.substr(0, name.find_last_not_of("0123456789") + 1);  // "tab1" is a "tab"
        if (!names.contains(name) && !names.contains(family))
            complain(where + ": the game knows no " + std::string(name));
    };
    for (const auto& [word, where] : words) expect(word, where);
    for (const MenuPlace& place : menuPlaces()) expect(place.key, "menu.json");
    expectLessons(complain, expect);
    expectStyles(expect);
    for (const Language::Message& message : Language::messages()) expectNoGap(complain, message);
}

}  // namespace game
