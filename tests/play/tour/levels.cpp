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

}  // namespace

// From the menu into a battle, through it, and back to the levels.
const Stage levels("levels", [](Player& player) {
    player.tap("map");
    player.lookFor("close");
    player.wait(0.5);
    player.picture("first-day");
    player.tap("close");

    UserInfoModel::passNpcType = 44;
    player.tap("map");
    player.lookFor("close");
    player.wait(0.5);
    player.picture("last-page");
    player.tapAt({630, 97});
    player.wait(0.3);
    player.picture("harder");
    player.tapAt({378, 97});
    player.tap("close");

    UserInfoModel::passNpcType = 0;
    player.tap("map");
    player.lookFor("close");
    player.wait(0.5);
    player.tapAt({120, 210});
    player.lookFor("addHp");
    player.wait(8);
    player.picture("battle");
    fightUntil(player, "返回");
    player.wait(2);
    player.picture("end");
    player.tap("返回");
    player.lookFor("close");
    player.wait(0.5);
    player.picture("next-level");
});
