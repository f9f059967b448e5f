#include "features/equipment/EquipmentInfo.h"
#include "features/equipment/StonDialog.h"
#include "game/view/Registry.h"

namespace game {

void enterEquipment(Registry& game) {
    game.dialog<EquipmentInfo>({.tellsTasks = true});
    game.dialog<StonDialog>();
    game.dialog<RemoveStone>();
}

}  // namespace game
