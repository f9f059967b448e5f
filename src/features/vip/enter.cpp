#include "features/vip/VipInfoDialog.h"
#include "game/view/Registry.h"

namespace game {

void enterVip(Registry& game) {
    game.dialog<VipInfoDialog>();
}

}  // namespace game
