#include "Tour.h"
#include "game/battle/Arena.h"
#include "game/battle_scene/BattleOverlay.h"

using namespace game;

// A battle from its first moment on.
const Stage battle("battle", [](Player& player) {
    startBattle(arenaBattle(1, 7));
    player.wait(3);
    for (int i = 0; i < 12; ++i) {
        player.wait(2);
        player.picture("second-" + std::to_string(2 * i));
    }
});
