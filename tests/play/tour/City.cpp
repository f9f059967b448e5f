#include "Tour.h"
#include "game/city/CityInsideCommand.h"
#include "game/model/BuildBuff.h"

void showCity(Player& player) {
    player.tap("city");
    player.lookFor("wineBar");
    player.wait(1);
    player.picture("city");
    for (const game::CityBuilding& building : game::BuildBuff::buildings()) {
        game::sendNotification(game::CityInsideCommand::CITYINSIDE_COMMAND,
                               game::Value::object({{"nType", building.type}}));
        player.waitFor(std::string(building.dialog), [&] { return player.see("返回") != nullptr; });
        player.wait(0.5);
        player.picture("building-" + std::string(building.dialog));
        player.tap("返回");
        player.wait(0.2);
    }
}
