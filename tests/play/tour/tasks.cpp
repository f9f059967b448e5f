#include "Tour.h"
#include "game/net/CommunicatorConstant.h"
#include "game/view/Dialog.h"

// The log of tasks, one task in full, a reward, and what newcomers may do.
const Stage tasks("tasks", [](Player& player) {
    player.tap("task");
    player.lookFor("claim");
    player.wait(0.5);
    player.picture("log");
    player.tap("战斗任务");
    player.wait(0.7);
    player.picture("battles");
    player.tap("tasks1");
    player.lookFor("toList");
    player.wait(0.5);
    player.picture("task");
    player.tap("日常任务");
    player.lookFor("claim");
    player.tap("claim");
    player.wait(1);
    player.picture("claimed");
    player.tap("返回");
    player.push(NET_COMM_TASK_INFO, R"({"task_type": 5, "arr": [{"taskid": 505, "isfinish": 1}]})");
    player.wait(0.5);
    game::openDialog("NewerTask");
    player.lookFor("go");  // before the server has told them anew
    player.picture("newcomers");
});
