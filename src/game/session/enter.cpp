#include "game/core/Notifications.h"
#include "game/session/ChatCommunicatorProxy.h"
#include "game/session/GameCommand.h"
#include "game/session/InitialCommand.h"
#include "game/session/TaskCommand.h"
#include "game/session/UserInfoCommand.h"
#include "game/view/Registry.h"

namespace game {

void enterSession(Registry& game) {
    game.command<InitialCommand>(InitialCommand::INTIAL_COMM);
    game.command<UserInfoCommand>(UserInfoCommand::USERINFO_COMMAND);
    game.command<ChargeCommand>(ChargeCommand::CHARGE_COMMAND);
    game.command<GameCommand>(notify::GAME_COMMAND);
    game.command<GenerallyCommand>(GenerallyCommand::GENERALLY_COMMAND);
    game.command<TaskCommand>(TaskCommand::TASK_COMMAND);
    game.mediator<ChatCommunicatorProxy>();
    game.onReset(TaskCommand::forget);
}

}  // namespace game
