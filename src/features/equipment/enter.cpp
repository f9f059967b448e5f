#include "game/view/Registry.h"

namespace game {

// Each screen is entered by its own file.
void enterEquipmentInfo(Registry& game);
void enterSockets(Registry& game);

void enterEquipment(Registry& game) {
    enterEquipmentInfo(game);
    enterSockets(game);
}

}  // namespace game
