#include "features/city/CityInside.h"
#include "features/city/CityInsideCommand.h"
#include "game/core/MenuType.h"
#include "game/view/Registry.h"

namespace game {

void enterCity(Registry& game) {
    game.command<CityInsideCommand>(CityInsideCommand::CITYINSIDE_COMMAND);
    game.scene<CityInside>({.key = MenuType::CITY,
                            .whenLeft = SceneRow::Left::IsForgotten,
                            .song = "city",
                            .chatButton = "CHANGE_CHAT_BTN_BESIDE"});
}

}  // namespace game
