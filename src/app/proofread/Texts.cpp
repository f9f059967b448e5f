#include "app/proofread/Proofreaders.h"
#include "features/tutorial/Lesson.h"
#include "game/assets/ThemeFile.h"
#include "game/core/MenuFile.h"
#include "game/rules/Language.h"
#include "kit/base/Utf8.h"
#include "kit/display/TextLayout.h"

namespace game {
namespace {

// "msg(key, a, b)" fills two places: the number of arguments from there to the closing bracket.
int argumentsFrom(std::string_view code) {
    int arguments = 0, depth = 0;
    bool isText = false;
    for (const char letter : code) {
        if (letter == '"') isText = !isText;
        if (isText) continue;
        depth += (letter == '(' || letter == '{') - (letter == ')' || letter == '}');
        if (depth < 0) break;
        arguments += letter == ',' && depth == 0;
    }
    return arguments;
}

// What the code fills in has its place in the text.
void expectPlaces(const Complain& complain, const std::string& code) {
    for (const std::string_view call : {"msg(\"", "say(\""})
        for (std::size_t at = 0; (at = code.find(call, at)) != code.npos;) {
            at += call.size();
            const std::size_t end = code.find('"', at);
            const std::string key = code.substr(at, end - at), text(Language::text(key));
            if (text.empty()) {
                const bool isFamily = code[end + 1] != ')' && code[end + 1] != ',';  // "infantry_" and a number
                if (!isFamily) complain("texts/messages.tsv: there is no " + key);
                continue;
            }
            const int arguments = argumentsFrom(std::string_view(code).substr(end + 1));
            for (int i = 0; i < arguments; ++i)
                if (const std::string place = kit::substitute("{{0}}", i); text.find(place) == text.npos)
                    complain("texts/messages.tsv, " + key + ": there is no " + place +
                             ", where the game fills something in");
        }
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
    std::string all;
    for (const char* ending : {".cpp", ".h", ".json"})
        for (const char* folder : {"src", "data/screens"})
            eachFile(folder, ending, [&](const auto&, const std::string& text) { all += text; });
    expectPlaces(complain, all);

    const auto expectAsked = [&](const std::string& name, const std::string& where) {
        if (all.find('"' + name + '"') == all.npos) complain(where + ": nobody asks for " + name);
    };
    for (const MenuPlace& place : menuPlaces()) expectAsked(place.key, "menu.json");
    const auto expectStyles = [&](const auto& styles) {
        for (const auto& [style, look] : styles) expectAsked(style, "theme.json");
    };
    for (const auto& [id, lesson] : Lesson::all())
        for (const LessonStep& step : lesson.steps) {
            const std::string where = "newer.xml, lesson " + std::to_string(id);
            expectAsked(step.talkfun, where);
            if (!step.talk.empty() || !step.rect.empty()) continue;  // it ends when they are read
            if (step.nextCond.empty()) complain(where + ": a step has no nextCond, and would never end");
            expectAsked(step.nextCond, where);
        }
    const ThemeFile& theme = ThemeFile::instance();
    expectStyles(theme.labels), expectStyles(theme.buttons), expectStyles(theme.inputs), expectStyles(theme.groupLines);
}

}  // namespace game
