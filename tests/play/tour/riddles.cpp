#include "Tour.h"
#include "game/core/AppFacade.h"
#include "game/core/Global.h"
#include "game/core/MenuType.h"
#include "game/core/Notifications.h"
#include "game/model/GeneralArrModel.h"
#include "game/model/UserInfoModel.h"
#include "game/net/Comm.h"
#include "game/rules/Ini_Rules.h"
#include "game/rules/Language.h"
#include "game/view/Dialog.h"

using namespace game;

namespace {

constexpr const char *ACCEPT = "接受挑战", *GO_ON = "继续", *WON = "继续征战";

// Until he has won, and the beaten general or the result stands there.
void win(Player& player, const std::string& level) {
    for (int deed = 0; !player.see(WON) && !player.see(ACCEPT); ++deed) {
        if (player.see("follow")) {
            player.tap("返回");
            player.tap(level);
            player.lookFor("addHp");
        }
        fight(player, deed);
    }
}

// Each general who has risen is shown for a while.
void leaveField(Player& player) {
    player.tap("返回");
    player.wait(4);
    player.waitFor("the last who has risen", [] { return !openDialogOf("GenLevelDialog"); });
}

template <class Riddle>
std::string answerOf(const Riddle& riddle, bool isRight) {
    const std::string* answers[] = {&riddle.strItem1, &riddle.strItem2, &riddle.strItem3, &riddle.strItem4};
    return *answers[(riddle.nAnswer - 1 + !isRight) % 4];
}

std::string ofLevel(int level, bool isRight) {
    return answerOf(*Ini_Rules::ruleNpcQuestion().find(level), isRight);
}

std::string ofTown(int number, bool isRight) {
    return answerOf(*Ini_Rules::ruleTownQuestion().find(number), isRight);
}

void expect(bool isSo, const char* what) {
    if (!isSo) throw std::runtime_error(what);
}

void solveGeneral(Player& player) {
    player.lookFor(ACCEPT);
    player.wait(0.5);
    player.picture("general-offers");
    player.tap(ACCEPT);
    player.lookFor(ofLevel(1, true));
    player.wait(0.5);
    player.tapAt(player.read(ofLevel(1, false)));  // still gathering the spoils: that answers nothing
    player.picture("general-asks");
    player.tap(ofLevel(1, true));
    player.read("恭喜，答对了。" + Ini_Rules::ruleNpcQuestion().find(1)->strExplain);
    player.wait(0.5);
    player.picture("right");
    player.tap(GO_ON);
    player.read(Language::msg("zovadIziz_tips_2"));
    player.wait(0.5);
    player.picture("joins");
    player.tap(GO_ON);
    player.lookFor(WON);
    player.wait(0.5);
    player.picture("result");
    expect(GeneralArrModel::arrGenerals.size() == 2, "nobody has joined");
}

void failGeneral(Player& player) {
    player.tap(ACCEPT);
    player.tap(ofLevel(2, false));
    player.read(Language::msg("zovadIziz_tips_3"));
    player.wait(0.5);
    player.picture("wrong");
    player.tap(GO_ON);
    player.lookFor(WON);
}

void fightOn(Player& player, const std::string& level) {
    player.tap(WON);
    player.lookFor("addHp");
    win(player, level);
}

// A hundred rest, and nobody can join; he asks again another time.
void findTheHouseFull(Player& player) {
    std::string others = "generals=80";
    for (int i = 0; i < 120; ++i) others += ",80";
    player.give(others);
    player.wait(1);
    Value places = Value::list();
    for (int place = 0; place < UserInfoModel::PLACES; ++place)
        places.add({{"pos", place}, {"gid", GeneralArrModel::arrGenerals[place]->nId}});
    server().ask(NET_COMM_GENERAL_FORMATION, {1, places});
    player.wait(1);
    player.tap("levels2");
    player.lookFor("addHp");
    win(player, "levels2");
    player.tap(ACCEPT);
    player.tap(ofLevel(3, true));
    player.tap(GO_ON);
    player.lookFor(WON);
    player.wait(0.5);
    player.picture("full-house");
    expect(player.says(Language::msg("zovadIziz_tips_6")), "he isn't told that the house is full");
    leaveField(player);
}

void talkToStrategist(Player& player) {
    sendNotification("TOWN_SEEK_NPC", 2);
    player.lookFor("close");
    player.wait(0.5);
    player.picture("strategist");
    player.tap("close");
    player.wait(1.5);
}

}  // namespace

// The general of a level joins whoever solves his riddle after the victory, and the strategist has one each day.
const Stage riddles("riddles", [](Player& player) {
    player.tap("map");
    player.tap("capital");
    player.tap("levels0");
    player.lookFor("addHp");
    win(player, "levels0");
    solveGeneral(player);
    fightOn(player, "levels0");
    expect(!player.see(ACCEPT), "he asks again");
    leaveField(player);
    player.tap("levels1");
    player.lookFor("addHp");
    win(player, "levels1");
    failGeneral(player);
    fightOn(player, "levels1");
    player.tap("close");  // another time
    player.lookFor(WON);
    fightOn(player, "levels1");
    player.wait(25);  // he has left the game alone
    player.lookFor(WON);
    fightOn(player, "levels1");
    player.tap(ACCEPT);
    player.lookFor(ofLevel(2, true));
    player.order("silent=1");
    player.tap(ofLevel(2, true));
    player.lookFor(WON);
    player.picture("without-an-answer");
    player.order("silent=");
    player.waitFor(
        "the connection", [] { return Global::GAME_STATUS == GameStatus::GAME; }, 100);
    fightOn(player, "levels1");
    player.tap(ACCEPT);
    player.lookFor(ofLevel(2, true));
    sendNotification(notify::GAME_COMMAND, {}, notify::GAME_RCONNECT);
    player.wait(5);
    player.picture("line-has-broken");
    dynamic_cast<kit::Button&>(*player.see(ofLevel(2, true))).trigger();
    sendNotification(notify::GAME_COMMAND, {}, notify::GAME_RCONNECT);  // before he can hear the verdict
    player.lookFor(WON);
    expect(GeneralArrModel::arrGenerals.size() == 2, "the verdict was heard");
    player.picture("line-breaks-again");
    leaveField(player);
    expect(GeneralArrModel::arrGenerals.size() == 3, "the second has not joined");
    findTheHouseFull(player);
    player.tap("close");
    player.tap("back");
    player.waitForPalace();

    const int silver = UserInfoModel::gold;
    player.tap("city");
    player.tap("outside");
    player.waitForPalace();
    player.wait(1);
    talkToStrategist(player);
    player.picture("strategist-offers");
    player.tap(ACCEPT);
    player.lookFor(ofTown(1, false));
    player.wait(0.5);
    player.picture("strategist-asks");
    player.tap(ofTown(1, false));
    player.read("抱歉，答错了。此题明日可以再答。");
    player.wait(0.5);
    player.picture("strategist-regrets");
    player.tap("close");
    player.wait(1);
    talkToStrategist(player);
    expect(!player.see(ACCEPT), "two riddles a day");
    player.skip(24 * 3600);
    player.wait(2);
    talkToStrategist(player);
    player.tap(ACCEPT);
    player.tap(ofTown(1, true));
    player.read(Ini_Rules::ruleTownQuestion().find(1)->strExplain);
    player.wait(0.5);
    player.picture("strategist-explains");
    player.tap(GO_ON);
    player.lookFor("领取奖励");
    player.wait(0.5);
    player.picture("strategist-praises");
    player.tap("领取奖励");
    player.wait(0.3);
    player.picture("reward");
    expect(UserInfoModel::gold == silver + 2100, "another reward");
});
