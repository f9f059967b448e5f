#include "features/menu/OperatorLayer.h"
#include "game/view/Registry.h"

namespace game {

void enterMenu(Registry& game) {
    const auto buttons = std::make_shared<OperatorLayer>();
    game.layer(Game::OPERATOR, buttons);
    game.mediator<OperatorMediator>(buttons);
}

}  // namespace game
