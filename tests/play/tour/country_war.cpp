#include "Tour.h"
#include "features/country_war/CountryWarCommand.h"
#include "game/core/Global.h"
#include "game/core/MenuType.h"
#include "game/model/CountryWarPointModel.h"
#include "game/model/UserInfoModel.h"
#include "game/net/Comm.h"

using namespace game;

namespace {

struct Steps : Mediator {
    int taken = 0;
    Steps() : Mediator("steps") {
        on(CountryWarCommand::COUNTRY_WAR_UPDATA,
           [this](const Notification& news) { taken += news.type == CountryWarCommand::CAPTURE_NPC; });
    }
};

// An enemy who governed nothing before takes a city on the player's way, who goes round it.
void marchAround(Player& player) {
    using War = CountryWarPointModel;
    constexpr int BEIPING = 209, JINYANG = 210;
    const std::size_t cities = War::pathfinding(War::myPoint, BEIPING, UserInfoModel::country).size();
    const auto steps = std::make_shared<Steps>();
    AppFacade::getInstance().registerMediator(steps);
    player.drag({500, 100}, {500, 600});
    player.tap("北平");
    player.tap("占领该城");
    player.wait(0.1);
    if (player.see("确定")) player.tap("确定");  // he governs a city
    server().hear(NET_COMM_CAPTURE_NPC_NOTIFY, {{"nickname", "乙"}, {"level", JINYANG}});
    const Value hold = {{"nickname", "乙"}, {"country", 2}, {"halvexLevel", JINYANG}};
    server().hear(NET_COMM_CAPTURE_NPC_INFO, {{"curr_level", War::myPoint}, {"captueArr", Value::list({hold})}});
    player.wait(0.1);
    player.picture("another-way");
    player.wait(5);
    if (steps->taken < static_cast<int>(cities)) throw std::runtime_error("he marches into the enemy's city");
}

}  // namespace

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
    marchAround(player);
});
