#include "features/command_room/CommandRoomMediator.h"

#include "features/command_room/EquipmentChange.h"
#include "game/core/Notifications.h"
#include "game/session/Say.h"

namespace game {

CommandRoomMediator::CommandRoomMediator() : Mediator(NAME) {
    on(CHANGEEQUIPTAKEOFF, [](const Notification& change) {
        EquipmentChange::begin(change.body["gid"].integer(), change.body["equipid"].integer());
    });
    on("COMMANDROOM_GENERNALWORK", [](const Notification&) { say("commandingroom_noGeneralPos"); });
    on(notify::GAME_COMMAND, [](const Notification& news) {
        if (news.type == notify::GAME_RCONNECT) EquipmentChange::forget();
    });
}

}  // namespace game
