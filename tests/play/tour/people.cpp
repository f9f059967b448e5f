#include "Tour.h"

// A friend is found and kept, a letter is written, and one of the server's is read.
const Stage people("people", [](Player& player) {
    player.tap("friends");
    player.lookFor("搜索玩家");
    player.tap("搜索玩家");
    player.wait(0.3);
    player.tap("wanted");
    player.type("貂蝉");
    player.picture("search");
    player.tap("搜索");
    player.lookFor("加为好友");
    player.picture("found");
    player.tap("加为好友");
    player.wait(0.7);
    player.tap("toList");
    player.tap("好友");
    player.wait(0.7);
    player.picture("friends");
    player.tap("open");
    player.wait(0.7);
    player.picture("friend");
    player.tap("邮件");
    player.lookFor("系统邮件");
    player.tap("系统邮件");
    player.wait(0.7);
    player.tapAt({200, 180});
    player.wait(0.7);
    player.picture("letter");
    player.tap("领取");
    player.wait(0.5);
    player.tap("写邮件");
    player.wait(0.3);
    player.tap("好友列表");
    player.wait(0.3);
    player.picture("recipients");
    player.tapAt({480, 160});
    player.wait(0.3);
    player.tap("headline");
    player.type("明晚国战打长安");
    player.tap("words");
    player.type("鼓声一响两头夹击，先登城的人做太守。");
    player.picture("writing");
    player.tap("发送");
    player.wait(0.5);
    player.picture("sent");
    player.tap("返回");
});
