#include "Tour.h"
#include "game/core/CacheObject.h"
#include "game/model/UserInfoModel.h"
#include "game/net/Comm.h"

using namespace game;

namespace {

// The place below the list is that in the list, whatever was told of it before.
void rise(Player& player) {
    player.tap("战力榜");
    player.wait(0.7);
    const Value first = {{"ranknum", 1}, {"nickname", UserInfoModel::strNickName}, {"battle", 9'999}};
    server().hear(NET_COMM_BATTLE_RANK, {{"arr", Value::list({first})}});
    if (UserInfoModel::battleRank != 1) throw std::runtime_error("he reads an old place below the list");
}

}  // namespace

// Volumes, a gift code, the rankings and the notices.
const Stage settings("settings", [](Player& player) {
    const CacheObject& stored = CacheObject::instance();
    player.tap("system");
    player.lookFor("切换服务器");
    player.wait(0.5);
    player.picture("settings");
    player.tap("mute");
    player.wait(0.2);
    player.picture("mute");
    if (stored.bgmVol != 0) throw std::runtime_error("the music plays on");
    player.tap("mute");
    if (stored.bgmVol != 1) throw std::runtime_error("the music stays off");
    player.tap("礼包");
    player.tap("code");
    player.type("YANLING");
    player.picture("gift-code");
    player.tap("确定");
    player.wait(0.5);
    player.picture("gifts");
    player.tap("排行榜");
    player.wait(1);
    player.picture("rank");
    rise(player);
    player.tap("返回");
    player.tap("返回");
    player.tap("notice");
    player.wait(1);
    player.picture("notices");
    player.tap("返回");
});
