#pragma once

#include "game/core/AppFacade.h"
#include "game/core/Notifications.h"

namespace game {

// The tasks that the server keeps for the player, in five kinds: their lists, rewards, and word of each that is done. A
// dialog gets a list as {type, arr}: "Task" those of the kinds 1 to 4, "NewerTask" that of kind 5.
class TaskCommand : public Command {
public:
    static constexpr std::string_view TASK_COMMAND = notify::TASK_COMMAND,
                                      TASK_HALVEX_RESULT = notify::TASK_HALVEX_RESULT;

    enum Kind { DAILY = 1, BATTLE, GOVERNOR, ARENA, NEWER };

    TaskCommand();
    static void forget();  // what the player has not been told yet

    static std::string nameOf(int kind, int taskid);  // empty: there is none, or it has no name
};

}  // namespace game
