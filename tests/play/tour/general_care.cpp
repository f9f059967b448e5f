#include "Tour.h"
#include "game/model/GeneralArrModel.h"
#include "game/model/UserInfoModel.h"

using namespace game;

// The captain rises by an item, healing gets another order, and he leads the soldiers that he has anew.
const Stage generalCare("general_care", [](Player& player) {
    const auto captain = [] { return GeneralArrModel::getGeneralById(UserInfoModel::generalFormation[0]); };
    player.give("items=7,7");
    player.tap("command");
    player.lookFor("布阵");
    player.wait(1);
    player.tapAt({309, 280});
    player.lookFor("lvUpBtn");
    player.tap("lvUpBtn");
    player.lookFor("iconArr");
    player.wait(6);
    player.picture("four-ways");
    player.tapAt({372, 270});
    player.waitFor("the first levels", [&] { return captain()->nLv >= 9; });
    player.wait(0.5);
    player.picture("risen");
    player.tap("返回");
    player.tapAt({420, 325});
    player.lookFor("again");
    player.tap("again");
    player.tapAt({480, 470});
    player.tapAt({143, 470});
    player.wait(0.5);
    player.picture("healing");
    player.tap("close");
    player.waitFor("the saved order", [] { return UserInfoModel::bloodProp == std::vector{3, 1}; });
    player.tapAt({420, 435});
    player.lookFor("soldiers");
    player.wait(0.5);
    player.picture("soldiers");
    player.tap("返回");
    player.waitFor("seventeen soldiers", [&] { return captain()->armynums == 17; });
    player.picture("led");
});
