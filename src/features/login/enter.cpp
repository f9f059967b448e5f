#include "features/login/AccountForms.h"
#include "features/login/CreateRole.h"
#include "features/login/LoginCommand.h"
#include "features/login/LoginLayer.h"
#include "game/view/Registry.h"

namespace game {

void enterLogin(Registry& game) {
    const auto login = std::make_shared<LoginLayer>();
    game.layer(Game::LOGIN, login);
    game.mediator<LoginLayerMediator>(login);
    game.command<LoginCommand>(LoginCommand::LOGIN_COMMAND);
    game.command<CreateRoleCommand>(CreateRoleCommand::CREATEROLE_COMMAND);
    game.command<RegisterCommand>(RegisterCommand::REGISTER_COMMAND);
}

}  // namespace game
