#include "Tour.h"

// The log of tasks, one task in full, and a reward.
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
});
