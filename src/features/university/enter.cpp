#include "features/university/ScienceCommand.h"
#include "features/university/UniverSityView.h"
#include "game/core/Notifications.h"
#include "game/view/Registry.h"

namespace game {

void enterUniversity(Registry& game) {
    game.command<ScienceCommand>(notify::SCIENCE_COMMAND);
    game.command<ARMCommand>(ARMCommand::ARM_COMMAND);
    game.dialog<UniverSityView>({.tellsTasks = true});
}

}  // namespace game
