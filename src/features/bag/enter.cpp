#include "features/bag/BagPages.h"
#include "features/bag/PropCommand.h"
#include "game/view/Registry.h"

namespace game {

// Each screen is entered by its own file.
void enterBagPages(Registry& game);

void enterBag(Registry& game) {
    game.command<PropCommand>(PropCommand::PROP_COMMAND);
    enterBagPages(game);
    game.dialog("HorseInfoDialog", [] { return pieceDialog({.tab = BagTab::Horses}); });
    game.dialog("PetInfoDialog", [] { return pieceDialog({.tab = BagTab::Pets}); });
}

}  // namespace game
