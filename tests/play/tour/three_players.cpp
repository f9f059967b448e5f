#include "Tour.h"
#include "game/core/AppFacade.h"
#include "game/core/Global.h"
#include "game/core/MenuType.h"
#include "game/core/Notifications.h"
#include "game/session/Challenge.h"
#include "game/session/TeamSession.h"
#include "kit/display/TextField.h"

using namespace game;

namespace {

// Names that a text could take for something else.
constexpr const char *CAPTAIN = "{1}铁骑", *SLOW = "\\\\32\\小拳", *GONE = "&lt;长枪";
constexpr const char *HERE = "在此候命", *TO_BATTLE = "点击消息参加", *ATTACKED = "在竞技场";

void enterAs(Player& player, const char* name) {
    player.tap("loginBtn");
    player.lookFor("创建角色");
    player.wait(1);
    player.tap("nickname");
    player.type(name);
    player.tap("创建角色");
    player.waitForPalace();
}

// Words that stand in a longer text.
kit::Point readAmong(Player& player, const char* words, double seconds = 15) {
    const auto holds = [words](const kit::DisplayObject& object) {
        const auto* field = dynamic_cast<const kit::TextField*>(&object);
        return field && field->text().find(words) != std::string::npos;
    };
    player.waitFor(
        words, [&] { return player.find(holds) != nullptr; }, seconds);
    const kit::Rect place = player.find(holds)->boundsIn(player.stage());
    return {place.x + place.width / 2, place.y + place.height / 2};
}

void tellAll(Player& player, const char* words) {
    player.tap("words");
    player.type(words);
    player.tap("send");
}

// Called over the chat, he finds himself in the captain's room.
void joinCaptain(Player& player, const char* name) {
    player.tap("确定");  // nobody will remember his role
    enterAs(player, name);
    player.tap("chat");
    tellAll(player, HERE);
    readAmong(player, TO_BATTLE, Friend::ACTS_WITHIN);
    player.wait(0.5);
    player.picture("call");
    player.tapAt(readAmong(player, TO_BATTLE));
    player.read("退出队伍");
    player.picture("room");
    player.lookFor("box0", 2 * Friend::ACTS_WITHIN);
}

// He still looks at what the first battle has brought when his captain begins the next one, and attacks him afterwards.
void lookAtPrizes(Player& player) {
    joinCaptain(player, SLOW);
    player.picture("result");
    player.waitFor("his captain", Friend::isCalled, 2 * Friend::ACTS_WITHIN);
    player.picture("next-battle");
    const auto goesBack = [&] {
        if (const auto way = player.reach("返回")) player.tapAt(*way);
        return player.says("退出队伍") != nullptr;
    };
    player.waitFor("the room", goesBack, 2 * Friend::ACTS_WITHIN);
    readAmong(player, ATTACKED, Friend::ACTS_WITHIN);
    player.picture("attacked");
    player.tap("close");
    sendNotification(notify::MENU_COMMAND, "athletics");
    readAmong(player, CAPTAIN);
    player.wait(0.5);
    player.picture("may-take-revenge");
}

// He has closed the game before he has opened his boxes, and is attacked while he is away.
void leaveAndComeBack(Player& player) {
    joinCaptain(player, GONE);
    sendNotification("GAME_COMMAND", {}, "RESET_GAME");
    player.lookFor("loginBtn");
    player.waitFor("his captain", Friend::isCalled, 3 * Friend::ACTS_WITHIN);
    player.tap("loginBtn");
    const auto isBack = [&] {
        return player.see(Global::CURRENT_SCENE == MenuType::TURN ? "返回" : "offlineWared") != nullptr;
    };
    player.waitFor("the palace, or the end of a battle that he has missed", isBack, 180);
    if (player.see("返回")) {
        player.wait(1);
        player.picture("missed-battle");
        player.tap("返回");
        player.tap("back");
    }
    player.tap("offlineWared");
    readAmong(player, ATTACKED);
    player.picture("attacked-meanwhile");
    player.tap("close");
    player.tap("friends");
    player.tap("邮件");
    player.tap("系统邮件");
    player.tapAt(player.read("战利品"));
    readAmong(player, "所得皆已入库");
    player.picture("prizes");
}

void playStage(Player& player) {
    player.tap("beginFightBtn");
    player.lookFor("返回", 180);
    player.wait(1);
    player.tap("返回");
    player.lookFor("beginFightBtn");
}

void challenge(Player& player, const char* name) {
    Challenge::attack(name);
    player.waitFor("the battle", [] { return Global::CURRENT_SCENE == MenuType::TURN; });
    player.lookFor("返回", 180);
    player.wait(1);
    player.tap("返回");
    player.lookFor("beginFightBtn");
}

}  // namespace

const Stage slowFriend("three_players_slow", lookAtPrizes, Stage::Begins::WithTheGame);
const Stage goneFriend("three_players_gone", leaveAndComeBack, Stage::Begins::WithTheGame);

// A captain who waits for nobody, and two who follow him through the first stages.
const Stage threePlayers(
    "three_players",
    [](Player& player) {
        player.order("easy=1");
        enterAs(player, CAPTAIN);
        player.tap("chat");
        Friend slowFriend("three_players_slow"), goneFriend("three_players_gone");
        for (const char* name : {SLOW, GONE}) readAmong(player, name, Friend::ACTS_WITHIN);
        player.wait(0.5);
        player.picture("both-are-here");
        player.tap("close");
        enterRoom(player);
        player.tap("inviteFriendsBtn");
        player.wait(0.5);
        player.tap("close");
        player.waitFor(
            "his friends", [] { return TeamSession::members.size() == 3; }, Friend::ACTS_WITHIN);
        player.wait(0.5);
        player.picture("team");
        playStage(player);
        player.tap("nextLevelBtn");
        player.wait(0.5);
        player.picture("next-stage");
        playStage(player);
        player.picture("afterwards");
        slowFriend.call();
        for (const char* name : {SLOW, GONE}) challenge(player, name);
        goneFriend.call();
        slowFriend.hasPlayedHisPart();
        goneFriend.hasPlayedHisPart();
    },
    Stage::Begins::WithTheGame);
