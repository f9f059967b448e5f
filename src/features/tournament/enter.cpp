#include "features/tournament/Compete.h"
#include "game/core/MenuType.h"
#include "game/view/Registry.h"

namespace game {

void enterTournament(Registry& game) {
    game.command<CompeteCommand>(CompeteCommand::COMPETE_COMMAND);
    game.scene<Compete>({.key = MenuType::COMPETE,
                         .bar = SceneRow::Bar::Hidden,
                         .whenLeft = SceneRow::Left::IsForgotten,
                         .waitsFor = MenuType::TURN,
                         .song = "town",
                         .chatButton = "CHANGE_CHAT_BTN_POINT"});
}

}  // namespace game
