// Reads all of data/ as the game does, and names each fault with its file and row: proofread
// The build calls it in the project's folder, so that no player meets what a designer has overlooked.
#include <cstdio>
#include <filesystem>
#include <iostream>
#include <optional>
#include <regex>
#include <set>

#include "game/assets/AssetsConstant.h"
#include "game/assets/CCloader.h"
#include "game/rules/Ini_Rules.h"
#include "game/rules/LangChat.h"
#include "game/rules/Language.h"
#include "game/sheets/Proof.h"
#include "game/sheets/SheetFile.h"
#include "kit/base/Json.h"
#include "kit/base/Utf8.h"
#include "kit/platform/Files.h"
#include "shell/ShellConfig.h"

using namespace game;

namespace {

namespace fs = std::filesystem;

int faults = 0;

void complain(const std::string& fault) {
    std::cout << "data/" << fault << '\n';
    ++faults;
}

void attempt(const std::function<void()>& read, const std::string& file = "") {
    try {
        read();
    } catch (const std::exception& fault) {
        complain(file + fault.what());
    }
}

template <class Each>
void eachFile(const fs::path& folder, const char* ending, Each each) {
    for (const fs::directory_entry& file : fs::recursive_directory_iterator(folder))
        if (file.path().extension() == ending) each(file.path(), kit::readFile(file.path()).value());
}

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
void proofreadPlaces(const std::string& code) {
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

// The packer and tools/publish.py read them, too, and know no comments.
void proofreadSettings(const std::string& text) {
    const std::optional<kit::Value> settings = kit::json::read(text);
    if (!settings) return complain("settings.json: there may be no comments in this file");
    std::set<std::string> known;
    const auto learn = [&](const char* name, const auto&) { known.insert(name); };
    shell::ShellConfig().members(learn);
    for (const auto& [name, value] : settings->fields())
        if (!known.contains(name)) complain("settings.json: the game knows no \"" + name + '"');
    const std::string& version = (*settings)["version"].text();
    if (!std::regex_match(version, std::regex("[0-9]([.][0-9])*")))
        complain("settings.json: after version 1.0.9 comes 1.1.0, because they are compared letter by letter");
}

void proofreadItems() {
    const auto atlas = CCloader::unpack(CCpath(AssetsConstant::GOOD));
    std::set<std::string> pictures;
    for (const auto& frame : atlas.value().frames) pictures.insert(frame.name);
    for (const Rule_prop& item : Ini_Rules::rulePropDict())
        if (!pictures.contains(std::to_string(item.nPic)))
            complain("rules/Rule_prop.tsv, " + std::to_string(item.nType) + " (" + item.strName +
                     "): there is no picture " + std::to_string(item.nPic) + " in art/atlases/good/good.toml");
}

}  // namespace

int main() {
    for (const char* ending : {".tsv", ".txt", ".xml"})
        eachFile("data", ending, [](const fs::path& file, const std::string& text) {
            if (!kit::isUtf8(text)) complain(file.lexically_relative("data").string() + ": save it as UTF-8");
        });
    for (const auto& read : readersOfTables()) attempt(read);
    attempt([] { Ini_Rules::ruleNickNameArr(); });
    attempt([] { Ini_Rules::ruleNewerDict(); });
    if (faults > 0) return 1;  // the rest reads them, too
    eachFile("data", ".json", [](const fs::path& file, const std::string& text) {
        const std::string name = file.lexically_relative("data");
        attempt([&] {
            const Value read = kit::json::readOwn(name, text);
            if (name == "settings.json") proofreadSettings(text);
            if (name == "theme.json") attempt([&] { proofreadTheme(read); }, name + ": ");
            if (name.starts_with("screens/")) attempt([&] { proofreadSheet(read); }, name + ": ");
        });
    });
    if (faults == 0) {
        for (const char* ending : {".cpp", ".h"})
            eachFile("src", ending, [](const auto&, const auto& code) { proofreadPlaces(code); });
        attempt(proofreadItems);
    }
    return faults > 0;
}
