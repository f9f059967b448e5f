#include "Tour.h"
#include "game/core/AppFacade.h"
#include "game/session/ChatCommunicatorProxy.h"

using namespace game;

namespace {

void say(std::string_view channel, const std::string& name, const std::string& words, int kind = 1) {
    sendNotification(channel,
                     {{"nickname", name}, {"msg", words}, {"msgtype", kind}, {"title", "度辽将军"}, {"pic", 20}});
}

}  // namespace

// The news, the window with its three tabs, a private talk with somebody who answers, and the faces.
const Stage chat("chat", [](Player& player) {
    using Proxy = ChatCommunicatorProxy;
    say(Proxy::NET_WORLDRECEIVE, "虎牢关守门人", "今晚八点国战，缺两位会用弓的\\\\32\\");
    say(Proxy::NET_PERSONRECEIVE, "卢雁秋", "听说你拿下了洛阳，恭喜恭喜\\\\33\\");
    player.wait(6);
    player.picture("news");
    player.tap("chat");
    player.lookFor("send");
    say(Proxy::NET_WORLDRECEIVE, "长坂坡第一枪",
        "虎牢关之战第三关缺一位主公，战力一万五以上的来，打完一起分宝匣\\\\35\\", 2);
    player.tap("words");
    player.type("弓兵三百，随叫随到");
    player.tap("face");
    player.wait(0.5);
    player.picture("faces");
    player.tap("face");
    player.wait(0.5);
    player.tap("send");
    player.wait(1);
    player.picture("world");
    player.tap("私聊");
    player.wait(0.5);
    player.picture("talks");
    player.tap("talk");
    player.lookFor("write");
    player.wait(0.5);
    player.tap("words");
    player.type("多亏你带的三百弓兵，好，谁先登城谁做太守，城头的酒归你，下酒菜归我");
    player.tap("send");
    player.wait(0.5);
    player.picture("private");
    player.tap("write");
    player.wait(1);
    player.picture("letter");
});
