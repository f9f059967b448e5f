// Walks through every screen, as a new player meets them, and saves a picture of each.

#include "Tour.h"

#include <cstdio>

int main(int count, char** arguments) try {
    Player player(count > 1 ? arguments[1] : "tour-pictures");
    player.wait(0.1);
    player.picture("welcome");
    player.lookFor("loginBtn");
    player.wait(1);
    player.picture("title");
    for (const auto stage : {showControls, enterGame, showFrame, showPalace, showRiddles, showCity, showShrine,
                             showUniversity, showTutorial})
        stage(player);
} catch (const std::exception& fault) {
    std::fprintf(stderr, "tour: %s\n", fault.what());
    return 1;
}
