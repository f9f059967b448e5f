#include "Tour.h"
#include "game/core/AppFacade.h"
#include "game/model/Gains.h"

using namespace game;

// Each tab of the bag, one of them with two pages.
const Stage bag("bag", [](Player& player) {
    for (int i = 1; i <= 18; ++i) grant({.what = Gain::EQUIPMENT, .type = 1000 + i * 3, .id = 9000 + i});
    grant({.what = Gain::HORSE, .type = 3, .id = 9101});
    grant({.what = Gain::PET, .type = 852, .id = 9102});
    grant({.what = Gain::SKILL, .type = 801, .id = 9103});
    grant({.what = Gain::GEM, .type = 5501, .id = 9104});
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
    player.tap("返回");
});
