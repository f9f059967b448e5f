#include "Tour.h"
#include "game/core/Global.h"
#include "game/core/MenuType.h"

using namespace game;

// The rules, my city and its neighbours, a walk that takes one of them, and a governor with his generals.
const Stage countryWar("country_war", [](Player& player) {
    player.tap("country_war");
    player.lookFor("攻城掠地");
    player.wait(0.7);
    player.picture("rules");
    player.tap("攻城掠地");
    player.wait(1);
    player.picture("map");
    player.tap("洛阳");
    player.lookFor("占领该城");
    player.wait(0.5);
    player.picture("free");
    player.tap("占领该城");
    player.wait(1.5);
    player.picture("taken");
    player.drag({500, 300}, {500, 100});
    player.tap("江陵");
    player.lookFor("挑战太守");
    player.wait(0.7);
    player.picture("held");
    player.tap("挑战太守");
    player.lookFor("确定");
    player.wait(0.7);
    player.picture("leaves-his-city");
    player.tap("确定");
    player.wait(1);
    player.picture("on-the-way");
    player.waitFor("the battle", [] { return Global::CURRENT_SCENE == MenuType::TURN; });
    player.wait(6);
    player.picture("battle");
    player.lookFor("确认", 180);
    player.tap("确认");
    player.lookFor("国战帮助");
    player.wait(2);
    player.picture("afterwards");
});
