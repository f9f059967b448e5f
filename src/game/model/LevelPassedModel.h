#pragma once

namespace game {

// The campaign stages that the player has won today, each with the hardest mode he won it in. Kept on this device.
struct LevelPassedModel {
    static void updateLevelInfo(int levelType, int mode);
    static int getCurrentLevelMode(int levelType);  // -1: not won today
};

}  // namespace game
