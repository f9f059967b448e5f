#include "Tour.h"

// The player's home, and a door that is still closed.
const Stage palace("palace", [](Player& player) {
    player.picture("palace");
    player.tap("map");
    player.read("此处尚未开放");
    player.picture("map-not-open-yet");
});
