#include "Tour.h"
#include "game/core/Global.h"
#include "game/core/MenuType.h"
#include "game/model/GeneralArrModel.h"
#include "game/model/UserInfoModel.h"
#include "game/net/Comm.h"
#include "kit/base/Json.h"

namespace {

using game::Value;

// Somebody fights him in the arena meanwhile. It ends as it began: in the room of his team.
void beAttacked(Player& player) {
    const Value army = Value::list({{{"type", 294}, {"armtype", 1}, {"armnum", 13}, {"life", 100}}});
    const auto tell = [&](int message, const Value& news) { player.push(message, kit::json::write(news)); };
    tell(234, {{"kind", 4},
               {"atkNickname", "独孤求败"},
               {"defNickname", game::UserInfoModel::strNickName},
               {"atkGenArr", army},
               {"defGenArr", army}});
    tell(233, {{"result", 2}});
    player.waitFor("the battle", [] { return game::Global::CURRENT_SCENE == game::MenuType::TURN; });
    player.lookFor("返回", 90);
    player.wait(1);
    player.tap("返回");
}

// Silver stands in for what he has not learnt yet.
void riseAmongThem(Player& player) {
    const int before = game::UserInfoModel::battle();
    game::server().ask(NET_COMM_GENERAL_UPGRADE, {game::GeneralArrModel::arrGenerals.front()->nId, 0});
    player.waitFor("his new level", [before] { return game::UserInfoModel::battle() > before; });
    player.read(std::to_string(game::UserInfoModel::battle()));
}

}  // namespace

// A stage is fought by a team: a friend is called into the room, another team is joined and left, a third is invited
// to.
const Stage teams("teams", [](Player& player) {
    enterRoom(player);
    player.picture("room");
    player.tap("modes1");
    player.wait(0.5);
    player.tap("inviteFriendsBtn");
    player.read("小乔");
    player.wait(0.5);
    player.picture("friends");
    player.tapAt(player.read("小乔"));
    player.wait(0.5);
    player.tap("close");
    player.wait(1);
    player.picture("with-friend");
    player.tapAt(player.read("太史慈"));
    player.read("退出队伍");
    player.picture("member");
    player.tap("beginFightBtn");
    player.wait(0.5);
    player.tap("组队作战");
    player.lookFor("刷新组队");
    player.wait(0.5);
    player.picture("open-teams");
    player.tap("创建队伍");
    player.wait(0.7);
    player.picture("stage-picker");
    player.tap("stages0");
    player.lookFor("beginFightBtn");
    player.wait(0.5);
    player.tap("beginFightBtn");
    player.wait(8);
    player.picture("battle");
    player.lookFor("返回", 180);
    player.wait(2);
    player.picture("result");
    player.tap("返回");
    player.lookFor("beginFightBtn");
    player.wait(1);
    player.picture("back-in-the-room");
    riseAmongThem(player);
    beAttacked(player);
    player.lookFor("beginFightBtn");
});
