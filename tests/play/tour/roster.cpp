#include "Tour.h"
#include "game/model/CommandRoom.h"
#include "game/model/GeneralArrModel.h"
#include "game/model/UserInfoModel.h"

using namespace game;

// He looks at his generals, sends one to the formation, and gives two up so that the captain soars.
const Stage roster("roster", [](Player& player) {
    const auto captain = [] { return GeneralArrModel::getGeneralById(UserInfoModel::genCaptain); };
    player.give("generals=31,32,33,34&items=12,12,12,12,12,12,12,12");
    player.tap("command");
    player.lookFor("布阵");
    player.wait(1);
    player.tap("lieutenantBtn");
    player.lookFor("cards");
    player.wait(1);
    player.picture("all");
    player.tap("cards1");
    player.wait(0.5);
    player.tap("出战");
    player.waitFor("one more in the formation", [] { return UserInfoModel::formationNum() == 2; });
    player.tapAt(*player.reach("poseBtn"));  // too hasty: the button has come to mean another general
    player.wait(1);
    if (UserInfoModel::formationNum() != 2) throw std::runtime_error("a second tap has sent somebody away");
    player.picture("on-duty");
    player.tap("返回");
    player.tap("command_gen1");
    player.lookFor("soaringBtn");
    player.tap("soaringBtn");
    player.lookFor("command_Card");
    player.wait(0.5);
    for (const char* card : {"cards0", "cards1", "cards2"}) player.tap(card);
    player.wait(0.5);
    player.picture("picked");
    player.tap("agree");
    player.lookFor("fly");
    player.wait(1);
    player.picture("around-him");
    player.tap("fly");
    player.lookFor("确定");
    player.picture("who-leaves");
    player.tap("确定");
    player.wait(0.5);
    player.picture("light");
    player.waitFor("the soaring", [&] { return captain()->flyExp > 0 || captain()->flyLv > 0; });
    player.wait(1.5);
    player.picture("soared");
});
