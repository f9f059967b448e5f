#include <regex>
#include <set>

#include "app/proofread/Proofreaders.h"
#include "features/tutorial/Lesson.h"
#include "game/assets/ThemeFile.h"
#include "game/core/MenuFile.h"
#include "game/rules/Language.h"
#include "kit/base/Pattern.h"
#include "kit/base/Utf8.h"
#include "kit/display/TextLayout.h"

namespace game {
namespace {

// By the calls and fields that name a text; a part of a key, such as "infantry_" and a number, is a family.
void expectMessages(const Complain& complain, const std::string& code) {
    const std::regex named(R"re((msg\(|say\(|[.](said|failed|question|questionWithoutAny|poor) = )"([^"]+)"(?! \+))re");
    for (std::sregex_iterator at(code.begin(), code.end(), named), end; at != end; ++at)
        if (Language::text(at->str(3)).empty()) complain("texts/messages.tsv: there is no " + at->str(3));
}

using Expect = std::function<void(std::string_view name, const std::string& where)>;

void expectLessons(const Complain& complain, const Expect& expect) {
    for (const auto& [id, lesson] : Lesson::all())
        for (const LessonStep& step : lesson.steps) {
            const std::string where = "newer.xml, lesson " + std::to_string(id);
            for (const std::string& name : {step.talkfun, step.father, step.tip["tar"].text()}) expect(name, where);
            if (!step.talk.empty() || !step.rect.empty()) continue;  // it ends when they are read
            if (step.nextCond.empty()) complain(where + ": a step has no nextCond, and would never end");
            expect(step.nextCond, where);
            if (step.isInMenu() || step.nextCond == "click_btn") expect(step.tarName, where);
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
    const kit::Pattern comment = *kit::Pattern::read(R"(//.*|/\*[\s\S]*?\*/)");
    std::string all;
    for (const char* ending : {".cpp", ".h", ".json"})
        for (const char* folder : {"src", "data/screens"})
            eachFile(folder, ending, [&](const auto&, const auto& text) { all += comment.replaceAll(text, ""); });
    expectMessages(complain, all);
    const std::vector<std::string_view> pieces = kit::split(all, "\"");  // names, and what stands between them
    const std::set<std::string_view> names(pieces.begin(), pieces.end());

    const Expect expect = [&](std::string_view name, const std::string& where) {
        const std::string_view family = name.substr(0, name.find_last_not_of("0123456789") + 1);  // "tab1" is a "tab"
        if (!names.contains(name) && !names.contains(family))
            complain(where + ": the game knows no " + std::string(name));
    };
    eachFile("data/screens", ".json", [&](const auto& file, const std::string& text) {
        const std::string bare = comment.replaceAll(text, "");
        for (const std::string_view piece : kit::split(bare, "\""))
            if (piece.starts_with('$')) expect(piece.substr(1), file.lexically_relative("data"));
    });
    for (const MenuPlace& place : menuPlaces()) expect(place.key, "menu.json");
    expectLessons(complain, expect);
    expectStyles(expect);
}

}  // namespace game
