// What a player meets when things go wrong: each time a clear word and a way on.

#include <algorithm>
#include <cstdio>

#include "Player.h"
#include "game/core/Global.h"
#include "game/model/EquipmentDictMode.h"
#include "game/model/GeneralArrModel.h"
#include "game/model/PropDictMode.h"
#include "game/model/UserInfoModel.h"
#include "game/net/Comm.h"
#include "game/view/Dialog.h"

namespace {

constexpr double A_CONNECTION_HOLDS = 61;  // seconds; then a loss is a new one

void loseConnection(Player& player, const char* how) {
    player.order(how);
    player.wait(1);
    player.waitForPalace();
}

// The login that would bring him back finds nobody at home, until the player tries again.
void loseConnectionToADeafServer(Player& player) {
    player.order("unheard=/entry/login");
    player.order("hang_up=1");
    player.lookFor("重试", 40);
    player.wait(0.5);
    player.picture("try-again");
    player.order("unheard=");
    player.tap("重试");
    player.waitForPalace();
}

// The line looks open, but nobody answers any more.
void fallSilent(Player& player) {
    constexpr const char* SILENCE = "网络延迟，请检查您的网络环境";
    player.order("silent=1");
    game::server().sendCommand(NET_COMM_USER_WAR_INFO);
    player.read(SILENCE);
    player.wait(0.5);
    player.picture("silence");
    player.order("silent=");
    player.waitFor("the question's end, as the server speaks again", [&] { return !player.says(SILENCE); });
}

// The line breaks after he has tapped, and nobody knows whether the server has heard it. His moves stay, what he has
// paid for is there, and he is told to look before he pays again.
void loseWhatWasAsked(Player& player) {
    const auto placeOfCaptain = [] {
        const auto& formation = game::UserInfoModel::generalFormation;
        return std::ranges::find(formation, game::UserInfoModel::genCaptain) - formation.begin();
    };
    player.tap("command");
    player.tap("changePos");
    player.wait(1);
    player.drag("command_gen1", "place4");
    player.order("silent=1");
    player.tap("确定");
    player.order("silent=&hang_up=1");
    player.waitFor("his captain's new place", [&] { return placeOfCaptain() == 4; });
    player.tap("返回");
    player.waitForPalace();

    player.wait(A_CONNECTION_HOLDS);
    game::openDialog("WineBarUI");
    player.order("lost=" + std::to_string(NET_COMM_GENERAL_MANY_REFRESH));
    player.tap("招贤十次");
    player.read("刚才的操作没有等到回应，请核对后再试");
    player.picture("answer-lost");
    player.lookFor("buyBtn");
    player.tap("back");
    player.wait(A_CONNECTION_HOLDS);
}

void returnToTitle(Player& player) {
    player.tap("确定");
    player.lookFor("loginBtn");
}

// The title screen knows nobody, whoever has played before.
void expectNobody() {
    using User = game::UserInfoModel;
    const std::pair<const char*, bool> left[] = {
        {"a name", !User::strNickName.empty() || !User::strUserName.empty() || User::nId != 0},
        {"a token", !User::strMD5.empty()},
        {"generals", !game::GeneralArrModel::getCurrentGens().empty() || !User::generalQueue.empty()},
        {"items", !game::PropDictMode::dictProp.empty()},
        {"equipment", !game::EquipmentDictMode::dictEquipment.empty()},
        {"countdowns", !User::arrTimerGeneral.empty() || !User::arrTimerSkill.empty() || !User::arrTimerNpc.empty()},
        {"a connection", game::server().isConnected()},
    };
    for (const auto& [what, isLeft] : left)
        if (isLeft) throw std::runtime_error(std::string("the last player has left ") + what);
}

}  // namespace

int main(int count, char** arguments) try {
    Player player(count > 1 ? arguments[1] : "fault-pictures");
    player.lookFor("loginBtn");

    player.order("answer_login=nonsense");
    player.tap("loginBtn");
    player.read("您的网络不稳定，登录失败");
    player.wait(0.5);
    player.picture("nonsense-at-login");

    player.enterPalace();
    loseWhatWasAsked(player);
    loseConnectionToADeafServer(player);
    player.order("hang_up=1");
    player.read("连接服务器超时，请您重新登录游戏……");
    player.wait(0.5);
    player.picture("second-loss");
    returnToTitle(player);
    expectNobody();
    player.picture("title-after-reset");

    player.enterPalace();
    loseConnection(player, "harm=1");
    player.wait(A_CONNECTION_HOLDS);
    loseConnection(player, "hang_up=1");
    player.picture("back-after-two-losses");
    fallSilent(player);
    player.order("quit=1");
    returnToTitle(player);
    player.tap("loginBtn");
    player.read("您的网络不稳定，登录失败");
    player.picture("server-gone");
} catch (const std::exception& fault) {
    std::fprintf(stderr, "faults: %s\n", fault.what());
    return 1;
}
