#include "features/bag/PieceDialog.h"
#include "features/bag/Prop.h"
#include "features/bag/PropCommand.h"
#include "game/core/MenuType.h"
#include "game/view/Registry.h"

namespace game {

void enterBag(Registry& game) {
    game.command<PropCommand>(PropCommand::PROP_COMMAND);
    game.mediator<PropMediator>();
    game.dialog<Prop>({.menu = MenuType::PROP});
    game.dialog("HorseInfoDialog", [] { return std::make_shared<PieceDialog>(BagEntry{.tab = BagTab::Horses}); });
    game.dialog("PetInfoDialog", [] { return std::make_shared<PieceDialog>(BagEntry{.tab = BagTab::Pets}); });
}

}  // namespace game
