#include <algorithm>
#include <cstdlib>

#include "Tour.h"
#include "game/assets/CCAssets.h"
#include "game/rules/Language.h"
#include "game/sheets/Sheet.h"
#include "game/sheets/SheetFile.h"
#include "kit/base/Json.h"
#include "kit/base/Resource.h"
#include "kit/controls/TabBar.h"

using namespace game;

namespace {

bool isStyle(std::string_view name) {
    static const kit::Value theme = kit::json::read(kit::resource("theme.json")).value();
    return theme["labels"].has(name) || theme["buttons"].has(name) || theme["inputs"].has(name);
}

// "letter_btn_delete": not a word that a player would read.
bool isKey(std::string_view text) {
    const auto isPlain = [](unsigned char letter) {
        return std::islower(letter) || std::isdigit(letter) || letter == '_';
    };
    return text.find('_') != std::string_view::npos && std::all_of(text.begin(), text.end(), isPlain);
}

[[noreturn]] void complain(std::string_view sheet, std::string_view of, std::string_view name) {
    throw std::runtime_error(std::string(sheet) + " names a " + std::string(of) +
                             " that is not there: " + std::string(name));
}

void checkNames(std::string_view sheet, const Value& value) {
    for (const Value& item : value.items()) checkNames(sheet, item);
    for (const auto& [field, named] : value.fields()) {
        const std::string& text = named.text();
        if (field == "style" && named.isText() && !text.starts_with('$') && !isStyle(text))
            complain(sheet, "style", text);
        const bool isText = field == "label" || field == "button" || field == "check" || field == "prompt";
        if (isText && isKey(text) && Language::text(text).empty()) complain(sheet, "message", text);
        checkNames(sheet, named);
    }
}

void fillLists(Sheet& sheet, const Value& items, const Value& sample) {
    const auto asItIs = [](const Value& words) { return words; };
    for (const Value& item : items.items()) {
        const std::string& name = item["name"].text();
        if (item.has("list")) sheet.list<Value>(name, asItIs)->setItems(sample[name].items());
        if (item.has("grid")) sheet.grid<Value>(name, asItIs)->setItems(sample[name].items());
    }
}

void show(Player& player, const std::string& name) {
    const std::vector<std::string> files = SheetFile::atlases(name);
    bool areThere = false;
    CCAssets::instance().loadAssets(files, [&] { areThere = true; });
    player.waitFor("the pictures of " + name, [&] { return areThere; });
    for (const std::string& file : files) CCAssets::instance().getAtlas(file);
    for (const std::string& picture : SheetFile::pictures(name))
        if (!SheetFile::picture(picture)) complain(name, "picture", picture);

    const Value &items = SheetFile::items(name), &sample = SheetFile::sample(name);
    checkNames(name, items);
    const auto ground = player.stage().add<kit::Sprite>();
    ground->add<kit::Quad>(player.stage().stageWidth(), player.stage().stageHeight(), 0x2A1F18);
    Sheet sheet(*ground, items);
    sheet.fill(sample);
    fillLists(sheet, items, sample);
    player.wait(0.2);
    std::string picture = name;
    std::replace(picture.begin(), picture.end(), '/', '-');
    player.picture(picture);
    ground->removeFromParent();
    CCAssets::instance().disposeAssets(files);
}

}  // namespace

// Every file of data/screens/ with its sample words, or the one that the designer names.
const Stage sheets(
    "sheets",
    [](Player& player) {
        player.lookFor("loginBtn");
        if (const char* one = std::getenv("SHEET")) {
            SheetFile::folder = "data/screens";
            return show(player, one);
        }
        for (const KitFile* file = __start_kit_files; file != __stop_kit_files; ++file) {
            const std::string_view name = file->name;
            if (name.starts_with("screens/") && !name.starts_with("screens/parts/"))
                show(player, std::string(name.substr(8, name.size() - 8 - std::string_view(".json").size())));
        }
    },
    Stage::Begins::WithTheGame);
