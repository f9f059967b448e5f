#include "Tour.h"

const Stage palace("palace", [](Player& player) {
    player.tap("shop");
    player.wait(0.5);
    player.picture("palace-no-shop-yet");
});
