// Walks through every screen, as a new player meets them, and saves a picture of each.

#include <algorithm>
#include <cstdio>

#include "ControlsPage.h"
#include "Player.h"
#include "game/core/Global.h"
#include "kit/display/Image.h"

namespace {

// Every control in every look and state, over everything else.
void showControls(Player& player) {
    for (const ControlsPage& page : CONTROLS_PAGES) {
        const kit::Stage& stage = player.stage();
        const auto ground = player.stage().add<kit::Sprite>();
        ground->add<kit::Quad>(stage.stageWidth(), stage.stageHeight(), 0x2A1F18);
        const auto sheet = ground->add<kit::Sprite>();
        page.build(*sheet);
        sheet->scaleX = sheet->scaleY = std::min(stage.stageWidth() / page.width, stage.stageHeight() / page.height);
        player.wait(0.3);
        player.picture(std::string("controls-") + page.name);
        ground->removeFromParent();
    }
}

// A research from its start to its end, and the first soldiers that it allows.
void showUniversity(Player& player) {
    player.tap("university");
    player.waitFor("the sciences", [&] { return player.see("science16") != nullptr; });
    player.wait(1);
    player.picture("university");
    player.tap("upButton");
    player.waitFor("a research", [&] { return player.see("加速升级") != nullptr; });
    player.wait(2);
    player.picture("research");
    player.tap("upButton");
    player.waitFor(
        "the end of the research", [&] { return player.see("征兵") != nullptr; }, 60);
    player.tap("征兵");
    player.wait(1);
    player.picture("soldiers");
    player.tap("返回");
}

// The day's offering: the shrine rises a level, and its bonus with it.
void showShrine(Player& player) {
    player.tap("wisdomSprings");
    player.waitFor("the shrine", [&] { return player.see("解答谜题") != nullptr; });
    player.wait(1);
    player.picture("shrine");
    player.tap("升级");
    player.wait(6);
    player.picture("offering");
    player.tap("返回");
}

}  // namespace

int main(int count, char** arguments) try {
    Player player(count > 1 ? arguments[1] : "tour-pictures");
    player.wait(0.1);
    player.picture("welcome");
    player.waitFor("the title screen", [&] { return player.see("loginBtn") != nullptr; });
    player.wait(1);
    player.picture("title");
    showControls(player);

    player.tap("选择");
    player.wait(1);
    player.picture("servers");
    player.tap("返回");

    player.order("refuse_login=-3");
    player.tap("loginBtn");
    player.wait(1);
    player.picture("login-refused");
    game::sendNotification("REGISTER_SHOW");
    player.wait(1);
    player.picture("registration");
    game::sendNotification("ACCOUNTLIST_SHOW");
    player.wait(1);
    player.picture("accounts");
    game::sendNotification("LOGIN_SHOW");

    player.tap("loginBtn");
    player.waitFor("the captains", [&] { return player.see("创建角色") != nullptr; });
    player.wait(1);
    player.picture("captains");
    player.tap("创建角色");
    player.waitFor("the palace", [&] { return game::Global::GAME_STATUS == game::GameStatus::GAME; });
    player.wait(2);
    player.picture("palace");
    player.tap("shop");
    player.wait(0.5);
    player.picture("palace-no-shop-yet");

    player.tap("city");
    player.waitFor("the city", [&] { return player.see("wineBar") != nullptr; });
    player.wait(1);
    player.picture("city");
    player.tap("wineBar");
    player.wait(1);
    player.picture("tavern");
    player.tap("返回");
    showShrine(player);
    showUniversity(player);
} catch (const std::exception& fault) {
    std::fprintf(stderr, "tour: %s\n", fault.what());
    return 1;
}
