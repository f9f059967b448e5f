/*
 * Enters both task dialogs under their menus, and the mediator that keeps the newcomers' list and
 * its count.
 */
#include "features/tasks/NewerTask.h"
#include "features/tasks/Task.h"
#include "game/core/MenuType.h"
#include "game/view/Registry.h"

namespace game {

void enterTasks(Registry& game) {
    game.dialog<Task>({.menu = MenuType::TASK, .isKept = true});
    game.dialog<NewerTask>({.menu = MenuType::NEWER});
    game.mediator<NewerTaskMediator>();
}

}  // namespace game
