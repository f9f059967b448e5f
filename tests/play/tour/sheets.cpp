#include <algorithm>
#include <cstdlib>

#include "Tour.h"
#include "game/assets/CCAssets.h"
#include "game/sheets/Sheet.h"
#include "game/sheets/SheetFile.h"
#include "kit/base/Resource.h"
#include "kit/controls/TabBar.h"

using namespace game;

namespace {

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
        if (!SheetFile::picture(picture)) throw std::runtime_error(name + " names no picture: " + picture);

    const Value &items = SheetFile::items(name), &sample = SheetFile::sample(name);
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
