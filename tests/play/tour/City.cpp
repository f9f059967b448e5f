#include "Tour.h"

void showCity(Player& player) {
    player.tap("city");
    player.waitFor("the city", [&] { return player.see("wineBar") != nullptr; });
    player.wait(1);
    player.picture("city");
    player.tap("wineBar");
    player.wait(1);
    player.picture("tavern");
    player.tap("返回");
}
