#include "features/homes/Home.h"
#include "game/view/Registry.h"

namespace game {

void enterHomes(Registry& game) {
    for (const Home::Kind& kind : Home::KINDS) game.dialog(kind.id, [&kind] { return std::make_shared<Home>(kind); });
}

}  // namespace game
