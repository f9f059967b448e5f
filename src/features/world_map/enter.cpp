#include "features/world_map/CaptueCommand.h"
#include "features/world_map/HalvexNpcMapCommand.h"
#include "features/world_map/HalvexNpcMaps.h"
#include "game/core/MenuType.h"
#include "game/view/Registry.h"

namespace game {

void enterWorldMap(Registry& game) {
    game.command<CaptueCommand>(CaptueCommand::CAPTUE_COMMAND);
    game.command<HalvexNpcMapCommand>(HalvexNpcMapCommand::HALVEXNPCMAP_COMMAND);
    game.scene<HalvexNpcMaps>({.key = MenuType::MAP, .song = "map", .chatButton = "CHANGE_CHAT_BTN_BESIDE"});
    game.onReset(HalvexNpcMapCommand::forget);
}

}  // namespace game
