// Reads all of data/ as the game does, and names each fault with its file and row: proofread
// The build calls it in the project's folder, so that no player meets what a designer has overlooked.
#include <iostream>
#include <optional>
#include <regex>
#include <set>

#include "app/proofread/Proofreaders.h"
#include "features/tutorial/Lesson.h"
#include "game/assets/ThemeFile.h"
#include "game/core/CommonFunctions.h"
#include "game/core/MenuFile.h"
#include "game/core/OwnFile.h"
#include "game/net/Coding.h"
#include "game/rules/Ini_Rules.h"
#include "game/rules/LangChat.h"
#include "game/sheets/Proof.h"
#include "game/sheets/SheetFile.h"
#include "kit/base/Utf8.h"
#include "shell/ShellConfig.h"

using namespace game;

namespace {

namespace fs = std::filesystem;

std::set<std::string> faults;

void complain(const std::string& fault) {
    if (faults.insert(fault).second) std::cout << "data/" << fault << '\n';
}

void attempt(const std::function<void()>& read, const std::string& file = "") {
    try {
        read();
    } catch (const std::exception& fault) {
        complain(file + fault.what());
    }
}

// What the rest reads, too.
void readTables() {
    for (const char* ending : {".tsv", ".txt", ".xml"})
        eachFile("data", ending, [](const fs::path& file, const std::string& text) {
            if (!kit::isUtf8(text)) complain(file.lexically_relative("data").string() + ": save it as UTF-8");
        });
    for (const auto& read : readersOfTables()) attempt(read);
    attempt(Ini_Rules::ruleNickNameArr);
    attempt(Lesson::all);
    attempt(LangChat::phrases);
    attempt(CommonFunctions::CommonInit);
    attempt(Coding::instance);
    attempt(menuPlaces);
    attempt(ThemeFile::instance);
}

// The packer and tools/publish.py read them, too, and know no comments.
void proofreadSettings(const std::string& text) {
    const std::optional<kit::Value> settings = kit::json::read(text);
    if (!settings) return complain("settings.json: there may be no comments in this file");
    shell::ShellConfig taken;
    kit::fromValue(*settings, taken);
    expectTaken(*settings, kit::toValue(taken), "settings.json");
    if (!std::regex_match(taken.version, std::regex("[0-9]([.][0-9])*")))
        complain("settings.json: after version 1.0.9 comes 1.1.0, because they are compared letter by letter");
}

void proofreadJson(const fs::path& file, const std::string& text) {
    const std::string name = file.lexically_relative("data");
    attempt([&] {
        const Value read = kit::json::readOwn(name, text);
        if (name == "settings.json") proofreadSettings(text);
        if (name == "theme.json") attempt([&] { proofreadTheme(read); }, name + ": ");
        if (!name.starts_with("screens/")) return;
        attempt([&] { proofreadSheet(read); }, name + ": ");
        const fs::path sheet = file.lexically_relative("data/screens").replace_extension();
        attempt([&] { SheetFile::items(sheet.string()); }, name + ": ");
    });
}

}  // namespace

int main() {
    readTables();
    if (!faults.empty()) return 1;
    eachFile("data", ".json", proofreadJson);
    proofreadMarkup(complain);
    if (!faults.empty()) return 1;
    proofreadCode(complain);
    proofreadReferences(complain);
    return !faults.empty();
}
