#include "features/command_room/ArmySetDialog.h"
#include "features/command_room/BloodDialog.h"
#include "features/command_room/CommandRoomCommand.h"
#include "features/command_room/CommandRoomMediator.h"
#include "features/command_room/EmbattleDialog.h"
#include "features/command_room/EquipmentChange.h"
#include "features/command_room/GeneralDialog.h"
#include "features/command_room/GeneralTexts.h"
#include "features/command_room/LvUpDialog.h"
#include "features/command_room/PlaceDialogs.h"
#include "features/command_room/TrainDialog.h"
#include "game/core/MenuType.h"
#include "game/model/CommandRoom.h"
#include "game/view/Registry.h"

namespace game {

void enterCommandRoom(Registry& game) {
    game.command<CommandRoomCommand>(CommandRoomCommand::COMMANDROOM_COMMAND);
    game.mediator<CommandRoomMediator>();
    game.dialog<EmbattleDialog>({.isKept = true});
    game.dialog<GeneralDialog>();
    game.dialog<EmbattleInfoDialog>();
    game.dialog<EmbattleIntroDialog>();
    game.dialog<TrainDialog>();
    game.dialog<IntroDialog>();
    game.dialog<LvUpDialog>();
    game.dialog<BloodDialog>();
    game.dialog<ArmySetDialog>();
    game.dialog<RenameDialog>();
    game.scene<CommandingRoom>(
        {.key = MenuType::COMMAND, .bar = SceneRow::Bar::Hidden, .whenLeft = SceneRow::Left::Ends, .song = "town"});
    game.onReset([] {
        EquipmentChange::forget();
        CommandRoom::forgetPicks();
        CommandRoom::isFromGeneral = false;
    });
}

}  // namespace game
