#include "Tour.h"

// A stage is fought by a team: a friend is called into the room, another team is joined and left, a third is invited
// to.
const Stage teams("teams", [](Player& player) {
    player.tap("map");
    player.lookFor("campaign1");
    player.wait(3);
    player.tap("campaign1");
    player.lookFor("组队作战");
    player.wait(0.5);
    player.tap("stages0");
    player.lookFor("beginFightBtn");
    player.wait(0.7);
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
});
