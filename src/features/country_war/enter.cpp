#include "features/country_war/CountryWarCommand.h"
#include "features/country_war/CountryWarMap.h"
#include "game/core/MenuType.h"
#include "game/view/Registry.h"

namespace game {

void enterCountryWar(Registry& game) {
    game.command<CountryWarCommand>(CountryWarCommand::COUNTRYWAR_COMMAND);
    game.scene<CountryWarMap>({.key = MenuType::COUNTRY_WAR,
                               .whenLeft = SceneRow::Left::IsForgotten,
                               .waitsFor = MenuType::TURN,
                               .chatButton = "CHANGE_CHAT_BTN_BESIDE",
                               .mayEnter = isWarTime});
}

}  // namespace game
