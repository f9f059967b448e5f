#include "game/view/Registry.h"

namespace game {

// Each screen is entered by its own file.
void enterCards(Registry& game);
void enterSoaring(Registry& game);

void enterRoster(Registry& game) {
    enterCards(game);
    enterSoaring(game);
}

}  // namespace game
