#include "Tour.h"

// The player's home.
const Stage palace("palace", [](Player& player) { player.picture("palace"); });
