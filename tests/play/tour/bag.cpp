#include <algorithm>

#include "Tour.h"
#include "game/model/EquipmentDictMode.h"
#include "game/net/Comm.h"
#include "kit/controls/PageIndicator.h"

using namespace game;

namespace {

// He is told that he loses both.
void throwAwayWithItsGem(Player& player) {
    const int gem = StoneDictModel::dictStone.begin()->first;
    const auto strongest = std::ranges::max_element(EquipmentDictMode::dictEquipment, {},
                                                    [](const auto& one) { return one.second.attack; });
    server().ask(NET_COMM_EQUIP_STONE, {strongest->first, gem});
    player.wait(1);
    player.tap("装备");
    player.tap("things0");
    player.tap("丢弃");
    player.wait(0.5);
    player.picture("discard-with-gem");
    player.tap("确定");
    player.waitFor("the gem's end", [gem] { return !StoneDictModel::find(gem); });
}

// So many pages that their dots come closer together.
void lookAtHundreds(Player& player) {
    std::string skills = "801";
    for (int i = 1; i < 400; ++i) skills += ",801";
    player.give("skills=" + skills);
    player.tap("技能");
    player.wait(0.5);
    player.picture("hundreds-of-skills");
    const auto isIt = [](const kit::DisplayObject& object) {
        return dynamic_cast<const kit::PageIndicator*>(&object) != nullptr;
    };
    const kit::Rect dots = player.find(isIt)->boundsIn(player.stage());
    if (dots.width > 700) throw std::runtime_error("the dots run over the edge of the bag");
}

}  // namespace

// Each tab of the bag, one of them with two pages.
const Stage bag("bag", [](Player& player) {
    std::string pieces;
    for (int i = 1; i <= 18; ++i) pieces += (i > 1 ? "," : "") + std::to_string(1000 + i * 3);
    player.give("equipment=" + pieces + "&horses=3&pets=852&skills=801&gems=5501");
    player.tap("prop");
    player.lookFor("物品");
    player.wait(0.5);
    player.picture("items");
    player.tap("things0");
    player.lookFor("使用");
    player.wait(0.3);
    player.picture("item");
    player.tap("丢弃");
    player.wait(0.3);
    player.picture("discard");
    player.tap("ok");
    player.wait(0.5);
    constexpr std::pair<const char*, const char*> TABS[] = {
        {"装备", "close"}, {"技能", "close"}, {"坐骑", "returnBtn"}, {"神兽", "returnBtn"}, {"宝石", "close"}};
    for (const auto& [tab, close] : TABS) {
        player.tap(tab);
        player.wait(0.3);
        player.picture(tab);
        player.tap("things0");
        player.lookFor(close);
        player.wait(0.3);
        player.picture(std::string(tab) + "-first");
        player.tap(close);
    }
    throwAwayWithItsGem(player);
    lookAtHundreds(player);
    player.tap("返回");
});
