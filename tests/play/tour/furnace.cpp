#include "Tour.h"

// The furnace, and a piece that takes in another twice.
const Stage furnace("furnace", [](Player& player) {
    player.give("equipment=1012,1013,1014,1015,1016,1017,1018,1019,1020,1021,1001,2003,3011,3012");
    player.tap("city");
    player.tap("enhancedHall");
    player.lookFor("强化武将装备");
    player.wait(0.5);
    player.picture("greeting");
    player.tap("强化武将装备");
    player.wait(2);
    player.picture("pieces");
    player.tap("things0");
    player.lookFor("强化");
    player.wait(0.5);
    player.picture("no-second-one");
    for (const char* time : {"free", "paid"}) {
        player.tap("slot");
        player.lookFor("返回");
        player.wait(0.5);
        player.picture(std::string("choice-") + time);
        player.tap("things0");
        player.wait(0.5);
        player.picture(std::string("price-") + time);
        player.tap("merge");
        player.wait(0.8);
        player.picture(std::string("stove-") + time);
        player.wait(4.5);
        player.picture(std::string("merged-") + time);
    }
    player.tap("close");
    player.wait(0.5);
    player.picture("pieces-after");
});
