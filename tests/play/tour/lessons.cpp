#include "Newcomer.h"
#include "Tour.h"

// All lessons, from the first word to the last, by somebody who does as he is told.
const Stage lessons(
    "lessons",
    [](Player& player) {
        player.order("lessons=&easy=1");
        player.enterPalace();
        Newcomer(player).learnAll();
        player.picture("done");
    },
    Stage::Begins::WithTheGame);
