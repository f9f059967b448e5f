#include "Tour.h"
#include "game/model/Companions.h"
#include "game/model/EquipmentDictMode.h"
#include "game/model/PropDictMode.h"
#include "game/model/UserInfoModel.h"

using namespace game;

namespace {

GeneralData& captain() {
    return *GeneralArrModel::getGeneralById(UserInfoModel::generalFormation[0]);
}

void tapAndWait(Player& player, kit::Point at, const std::string& what, const std::function<bool()>& isThere) {
    player.tapAt(at);
    player.waitFor(what, isThere);
    player.wait(0.3);
}

// He takes the better of two swords and looks at the other.
void arm(Player& player) {
    constexpr kit::Point SWORDS = {627, 145}, FIRST = {550, 240};
    player.tap("装备");
    player.tapAt(SWORDS);
    player.wait(0.3);
    tapAndWait(player, FIRST, "a sword in his hand", [] { return captain().weaponId > 0; });
    player.tapAt(FIRST);
    player.lookFor("replaceBtn");
    player.picture("two-swords");
    player.tap("returnBtn");
}

// A second socket is opened, both get a gem, and the first one is smashed.
void setGems(Player& player) {
    const auto gems = [] { return EquipmentDictMode::find(captain().weaponId)->nStoreArr; };
    player.tapAt({60, 215});
    player.lookFor("takeSton");
    player.picture("sword");
    player.tap("takeSton");
    player.lookFor("ston2");
    player.picture("sockets");
    player.tap("ston2");
    player.waitFor("the second socket", [] { return EquipmentDictMode::find(captain().weaponId)->stone_hole == 2; });
    for (const std::size_t socket : {0, 1}) {
        player.tapAt({700, 150});
        player.tap("确定");
        player.waitFor("a gem", [&] { return gems()[socket] > 0; });
    }
    player.wait(0.3);
    player.picture("two-gems");
    player.tap("ston1");
    player.lookFor("smash");
    player.picture("smash");
    player.tap("smash");
    player.waitFor("one gem less", [&] { return gems()[0] == -1; });
    player.wait(0.3);
    player.picture("smashed");
    player.tap("返回");
    player.wait(0.3);
    player.picture("sword-with-gem");
    player.tap("returnBtn");
}

// He gets a horse, which grows a level, and learns a skill.
void companions(Player& player) {
    constexpr kit::Point FIRST = {548, 240};
    player.tap("其他");
    player.tapAt({770, 145});
    player.wait(0.3);
    tapAndWait(player, FIRST, "a horse under him", [] { return captain().horse_id > 0; });
    player.tapAt({420, 215});
    player.lookFor("intensifBtn");
    player.picture("horse");
    player.tap("intensifBtn");
    player.waitFor("a stronger horse", [] { return HorseDictModel::find(captain().horse_id)->level == 2; });
    player.wait(0.3);
    player.picture("horse-grown");
    player.tap("returnBtn");
    player.tapAt({550, 145});
    player.wait(0.3);
    for (const std::size_t slot : {0, 1})
        tapAndWait(player, FIRST, "a skill", [slot] { return captain().arrSkill[slot] > 0; });
    player.tapAt({180, 565});
    player.lookFor("takeOff");
    player.picture("skill");
    player.tap("returnBtn");
    player.picture("everything");
}

}  // namespace

const Stage equipment("equipment", [](Player& player) {
    player.give("equipment=1001,1004&gems=5501,5502&items=31,31,31,31,31,31,31&horses=8&pets=852&skills=806,807");
    player.tap("command");
    player.lookFor("布阵");
    player.wait(1);
    player.tapAt({309, 280});
    player.lookFor("任命");
    arm(player);
    setGems(player);
    companions(player);
});
