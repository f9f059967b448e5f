#include "features/palace/Palace.h"
#include "game/core/MenuType.h"
#include "game/view/Registry.h"

namespace game {

void enterPalace(Registry& game) {
    game.scene({.key = MenuType::PALACE,
                .otherKey = MenuType::BACK,
                .make = makePalace,
                .whenLeft = SceneRow::Left::Ends,
                .song = "town",
                .chatButton = "RETURN_CHAT_BTN_POINT"});
}

}  // namespace game
