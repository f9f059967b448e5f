#include "Tour.h"
#include "game/assets/CCAssets.h"
#include "game/model/BuildBuff.h"

const Stage city("city", [](Player& player) {
    using game::CCAssets;
    const auto atlas = game::CCpath(game::AssetsConstant::PALACE_BG);
    const std::weak_ptr palace = CCAssets::instance().getAtlasCopy(atlas)->texture("palaceBg");
    player.tap("city");
    player.lookFor("wineBar");
    player.wait(1);
    player.picture("city");
    CCAssets::instance().clean(true);  // as after a while
    if (!palace.expired()) throw std::runtime_error("the palace keeps its pictures while nobody sees them");
    for (const game::CityBuilding& building : game::BuildBuff::buildings()) {
        game::sendNotification("CITYINSIDE_COMMAND", game::Value{{"nType", building.type}});
        player.waitFor(std::string(building.dialog), [&] { return player.see("返回") != nullptr; });
        player.wait(0.5);
        player.picture("building-" + std::string(building.dialog));
        player.tap("返回");
        player.wait(0.2);
    }
});
