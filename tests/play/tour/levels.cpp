#include "Tour.h"
#include "game/model/UserInfoModel.h"

using namespace game;

namespace {

// Casts what is ready, and lets arrows fall on whoever comes, until a button of that name is there.
void fightUntil(Player& player, std::string_view end) {
    for (int i = 0; !player.see(end); ++i) {
        if (i == 600) throw std::runtime_error("the battle has no end");
        player.tapAt({762 - 118.F * static_cast<float>(i % 3), 580});
        player.tapAt({500 + 40.F * static_cast<float>(i % 8), 400});
        if (i % 20 == 0) player.tapAt({880, 580});
        player.wait(0.5);
    }
}

void openLevels(Player& player) {
    player.tap("capital");
    player.lookFor("close");
    player.wait(0.5);
}

}  // namespace

// From the map into a battle, through it, and back to the levels.
const Stage levels("levels", [](Player& player) {
    player.tap("map");
    player.lookFor("capital");
    player.wait(3);
    UserInfoModel::passNpcType = 44;
    openLevels(player);
    player.picture("last-page");
    player.tapAt({630, 97});
    player.wait(0.3);
    player.picture("harder");
    player.tapAt({378, 97});
    player.tap("close");

    UserInfoModel::passNpcType = 0;
    openLevels(player);
    player.picture("first-day");
    player.tapAt({120, 210});
    player.lookFor("addHp");
    player.wait(8);
    player.picture("battle");
    fightUntil(player, "继续征战");
    player.wait(2);
    player.picture("won");
    player.tap("继续征战");
    player.lookFor("addHp");
    fightUntil(player, "继续征战");
    player.tap("返回");
    player.lookFor("close");
    player.wait(1);
    player.picture("general-rises");
    player.wait(3);
    player.picture("next-level");
    player.tap("close");
    player.tap("back");
    player.waitForPalace();
});
