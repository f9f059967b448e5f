#include "features/field/Field.h"
#include "game/core/MenuType.h"
#include "game/view/Registry.h"

namespace game {

void enterField(Registry& game) {
    game.scene<Field>({.key = MenuType::FIELD, .bar = SceneRow::Bar::Hidden});
}

}  // namespace game
