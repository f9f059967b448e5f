#include "Newcomer.h"
#include "Tour.h"

// Whoever has spent his ingots before the gem shop opens still comes to the end of the lessons.
const Stage no_ingots(
    "no_ingots",
    [](Player& player) {
        constexpr std::size_t GEM_SHOP = 43, SOCKETS = 44;
        std::string learnt(80, '1');
        learnt[GEM_SHOP] = learnt[SOCKETS] = '0';
        player.order("easy=1&poor=1&stage=10019&lessons=" + learnt);
        player.enterPalace();
        Newcomer(player).learnAll();
        player.picture("done");
    },
    Stage::Begins::WithTheGame);
