#include "Tour.h"

// The day's offering: the shrine rises a level, and its bonus with it.
void showShrine(Player& player) {
    player.tap("wisdomSprings");
    player.waitFor("the shrine", [&] { return player.see("解答谜题") != nullptr; });
    player.wait(1);
    player.picture("shrine");
    player.tap("升级");
    player.wait(6);
    player.picture("offering");
    player.tap("返回");
}
