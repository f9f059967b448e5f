/*
 * Makes the command room known to the registry: its command, its mediator and its dialogs, some
 * directly and the others through the enter functions declared below. It also clears on reset what
 * the room keeps in static state.
 */
#include "features/command_room/CommandRoomCommand.h"
#include "features/command_room/EquipmentChange.h"
#include "features/command_room/Formation.h"
#include "features/command_room/PlaceDialogs.h"
#include "game/model/CommandRoom.h"
#include "game/view/Registry.h"

namespace game {

// Each screen is entered by its own file.
void enterFormation(Registry& game);
void enterGeneral(Registry& game);
void enterGeneralTexts(Registry& game);
void enterHealing(Registry& game);
void enterLevelUp(Registry& game);
void enterTroops(Registry& game);

void enterCommandRoom(Registry& game) {
    game.command<CommandRoomCommand>(CommandRoomCommand::COMMANDROOM_COMMAND);
    game.mediator<CommandRoomMediator>();
    game.dialog<EmbattleInfoDialog>();
    game.dialog<EmbattleIntroDialog>();
    // All of them share one signature, which lets a single list hold them; a new screen needs its
    // declaration above and its name here.
    for (const auto enter : {enterFormation, enterGeneral, enterGeneralTexts, enterHealing, enterLevelUp, enterTroops})
        enter(game);
    game.onReset([] {
        EquipmentChange::forget();
        Formation::forgetUnsaved();
        CommandRoom::forgetPicks();
        CommandRoom::isFromGeneral = false;
    });
}

}  // namespace game
