#include "features/command_room/CommandRoomCommand.h"
#include "features/command_room/CommandRoomMediator.h"
#include "features/command_room/EquipmentChange.h"
#include "game/model/CommandRoom.h"
#include "game/view/Registry.h"

namespace game {

void enterCommandRoom(Registry& game) {
    game.command<CommandRoomCommand>(CommandRoomCommand::COMMANDROOM_COMMAND);
    game.mediator<CommandRoomMediator>();
    game.onReset([] {
        EquipmentChange::forget();
        CommandRoom::forgetPicks();
    });
}

}  // namespace game
