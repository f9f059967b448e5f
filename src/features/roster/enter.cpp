#include "features/roster/CardView.h"
#include "features/roster/FlySuccessDialog.h"
#include "features/roster/GeneralFlyDialog.h"
#include "game/view/Registry.h"

namespace game {

void enterRoster(Registry& game) {
    game.dialog<CardView>();
    game.dialog<GeneralFlyDialog>();
    game.dialog<FlySuccessDialog>({.tellsTasks = true});
}

}  // namespace game
