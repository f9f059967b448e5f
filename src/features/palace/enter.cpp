#include "features/palace/Palace.h"
#include "game/core/MenuType.h"
#include "game/view/Registry.h"

namespace game {

void enterPalace(Registry& game) {
    game.scene<Palace>({.key = MenuType::PALACE,
                        .otherKey = MenuType::BACK,
                        .whenLeft = SceneRow::Left::Ends,
                        .song = "town",
                        .chatButton = "RETURN_CHAT_BTN_POINT"});
}

}  // namespace game
