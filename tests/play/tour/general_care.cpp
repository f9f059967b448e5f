#include "Tour.h"
#include "game/model/ARMModel.h"
#include "game/model/GeneralArrModel.h"
#include "game/model/UserInfoModel.h"
#include "game/view/Dialog.h"

using namespace game;

// The captain rises by an item, healing gets another order, and he leads the soldiers that he has anew.
const Stage generalCare("general_care", [](Player& player) {
    const auto captain = [] { return GeneralArrModel::getGeneralById(UserInfoModel::generalFormation[0]); };
    player.give("items=7,7");
    player.tap("command");
    player.lookFor("布阵");
    player.wait(1);
    player.tap("command_gen1");
    player.lookFor("lvUpBtn");
    player.tap("lvUpBtn");
    player.lookFor("iconArr");
    player.wait(6);
    player.picture("four-ways");
    player.tap("iconArr1");
    player.waitFor("the first levels", [&] { return captain()->nLv >= 9; });
    player.wait(0.5);
    player.picture("risen");
    player.tap("返回");
    player.tap("companions2");
    player.lookFor("again");
    player.tap("again");
    player.tap("choices2");
    player.tap("choices0");
    player.wait(0.5);
    player.picture("healing");
    player.tap("close");
    player.waitFor("the saved order", [] { return UserInfoModel::bloodProp == std::vector{3, 1}; });
    player.tap("companions3");
    player.lookFor("soldiers");
    player.wait(0.5);
    player.picture("soldiers");
    player.tap("返回");
    player.waitFor("seventeen soldiers", [&] { return captain()->armynums == 17; });
    player.picture("led");

    for (int type = 1; type <= ARMModel::ARMCount; ++type)
        ARMModel::getInstance().getARMInfoForType(type)->have_num = 0;
    player.pretends = true;
    player.tap("companions3");
    player.lookFor("soldiers");
    player.wait(0.5);
    player.tap("soldiers0");
    player.tap("返回");
    player.waitFor("the way out of empty barracks", [] { return !openDialogOf("ArmySetDialog"); });
});
