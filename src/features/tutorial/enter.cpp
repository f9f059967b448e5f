#include "features/tutorial/Newer.h"
#include "game/view/Registry.h"

namespace game {

void enterTutorial(Registry& game) {
    game.mediator<NewerMediator>();
}

}  // namespace game
