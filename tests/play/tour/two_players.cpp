#include "Tour.h"
#include "game/model/FriendsModel.h"

namespace {

constexpr const char *CALL = "有人同去打洛阳吗", *ANSWER = "我带三百弓兵来", *AGREED = "一言为定",
                     *HEADLINE = "洛阳城下见", *LETTER = "三更造饭，四更出发。";

void write(Player& player, const char* words) {
    player.tap("words");
    player.type(words);
    player.tap("send");
}

void playTheFriend(Player& player) {
    player.tap("确定");  // nobody will remember his role
    player.enterPalace();
    player.tap("chat");
    write(player, CALL);
    player.tap("私聊");
    player.lookFor("talk", Friend::ACTS_WITHIN);
    player.picture("answer");
    player.tap("talk");
    player.read(ANSWER);
    write(player, AGREED);
    player.wait(0.5);
    player.picture("agreed");
    player.tap("close");
    player.tap("close");
    player.lookFor("mailinfo", Friend::ACTS_WITHIN);
    player.picture("letter-has-come");
    player.tap("mailinfo");
    player.read(HEADLINE);
    player.tap("letters0");
    player.wait(0.7);
    player.picture("letter");
}

}  // namespace

const Stage theFriend("two_players_friend", playTheFriend, Stage::Begins::WithTheGame);

// Two who have never met: one calls in the world, the other answers him alone, becomes his friend and writes a letter.
const Stage twoPlayers("two_players", [](Player& player) {
    Friend other("two_players_friend");
    player.tap("chat");
    player.read(CALL, Friend::ACTS_WITHIN);
    player.wait(0.5);
    player.picture("call");
    player.tapAt(player.read(CALL));
    player.lookFor("write");
    write(player, ANSWER);
    player.read(AGREED, Friend::ACTS_WITHIN);
    player.picture("agreed");
    player.tap("加为好友");
    player.waitFor("a friend", [] { return !game::FriendsModel::friends.all.empty(); });
    player.tap("发送邮件");
    player.tap("headline");
    player.type(HEADLINE);
    player.tap("words");
    player.type(LETTER);
    player.picture("letter");
    player.tap("发送");
    player.read("邮件发送成功");
    player.tap("返回");
    player.lookFor("open");
    player.picture("friends");
    other.hasPlayedHisPart();
});
