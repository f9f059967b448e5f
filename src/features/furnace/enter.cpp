#include "features/furnace/IntensifyFurnace.h"
#include "game/crafting/MergeDialog.h"
#include "game/view/Registry.h"

namespace game {

void enterFurnace(Registry& game) {
    game.command<IntensifyFurnaceCommand>(IntensifyFurnaceCommand::INTENSIFYFURNACE_COMMAND);
    game.dialog<IntensifyFurnace>({.tellsTasks = true});
    game.dialog(EQUIPMENT_MERGING.dialog, [] { return std::make_shared<MergeDialog>(EQUIPMENT_MERGING); },
                {.tellsTasks = true});
}

}  // namespace game
