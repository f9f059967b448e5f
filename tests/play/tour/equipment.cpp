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

void tapAndWait(Player& player, std::string_view control, const std::string& what,
                const std::function<bool()>& isThere) {
    player.tap(control);
    player.waitFor(what, isThere);
    player.wait(0.3);
}

// He takes the better of two swords and looks at the other.
void arm(Player& player) {
    player.tap("装备");
    player.tap("kinds1");
    player.wait(0.3);
    tapAndWait(player, "pieces0", "a sword in his hand", [] { return captain().weaponId > 0; });
    player.tap("pieces0");
    player.lookFor("replaceBtn");
    player.picture("two-swords");
    player.tap("returnBtn");
}

// A second socket is opened, both get a gem, and the first one is smashed.
void setGems(Player& player) {
    const auto gems = [] { return EquipmentDictMode::find(captain().weaponId)->nStoreArr; };
    player.tap("worn1");
    player.lookFor("takeSton");
    player.picture("sword");
    player.tap("takeSton");
    player.lookFor("ston2");
    player.picture("sockets");
    player.tap("ston2");
    player.waitFor("the second socket", [] { return EquipmentDictMode::find(captain().weaponId)->stone_hole == 2; });
    for (const std::size_t socket : {0, 1}) {
        player.tap("stonList0");
        player.tap("确定");
        player.waitFor("a gem", [&] { return gems()[socket] > 0; });
    }
    player.wait(0.3);
    player.picture("two-gems");
    player.tap("ston1");
    player.lookFor("smash");
    player.picture("smash");
    player.tap("smash");
    player.lookFor("确定");
    player.picture("what-is-lost");
    player.tap("确定");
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
    player.tap("其他");
    player.tap("otherTab2");
    player.wait(0.3);
    tapAndWait(player, "choices0", "a horse under him", [] { return captain().horse_id > 0; });
    player.tap("companions1");
    player.lookFor("intensifBtn");
    player.picture("horse");
    player.tap("intensifBtn");
    player.waitFor("a stronger horse", [] { return HorseDictModel::find(captain().horse_id)->level == 2; });
    player.wait(0.3);
    player.picture("horse-grown");
    player.tap("returnBtn");
    player.tap("otherTab0");
    player.wait(0.3);
    for (const std::size_t slot : {0, 1})
        tapAndWait(player, "choices0", "a skill", [slot] { return captain().arrSkill[slot] > 0; });
    player.tap("skills1");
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
    player.tap("command_gen1");
    player.lookFor("任命");
    arm(player);
    setGems(player);
    companions(player);
});
