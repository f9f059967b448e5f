#include "Tour.h"

// A research from its start to its end, and the first soldiers that it allows.
const Stage university("university", [](Player& player) {
    player.tap("city");
    player.tap("university");
    player.lookFor("进入");
    player.wait(1);
    player.picture("university-welcome");
    player.tap("进入");
    player.wait(2);
    player.picture("university");
    player.tap("upBuildingLv_But");
    player.wait(1.4);
    player.picture("university-grows");
    player.wait(1);
    player.tap("upButton");
    player.lookFor("加速升级");
    player.wait(2);
    player.picture("research");
    player.tap("upButton");
    player.lookFor("征兵", 60);
    player.tap("征兵");
    player.wait(1);
    player.picture("soldiers");
    player.tap("返回");
});
