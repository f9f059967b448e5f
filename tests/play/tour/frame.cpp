#include "Tour.h"
#include "game/core/Prompts.h"
#include "game/view/Dialog.h"
#include "game/view/GlobalNpcAlert.h"

namespace {

void overADialog(Player& player) {
    const auto dialog = game::openDialog("UniverSityView");
    player.waitFor("the dialog", [&] { return dialog->constructed(); });
    player.wait(1);
    game::GlobalMessage::showMsg("军令已传达，三军整装待发");
    player.wait(0.5);
    player.picture("toast-over-a-dialog");

    bool agreed = false;
    game::GlobalAlert::show(
        "粮草只够三日，仍要出征吗？", "出征", [&] { agreed = true; }, [] {});
    player.wait(0.5);
    player.picture("question-over-a-dialog");
    player.tap("确定");
    if (!agreed) throw std::runtime_error("nobody heard the answer");
    player.tap("返回");
}

void oneAfterTheOther(Player& player) {
    game::GlobalNpcAlert::show({.message = "主公，曹军已渡江而来。是战是和，请主公定夺。",
                                .npcId = 8,
                                .npcName = "诸葛亮",
                                .oklbl = "迎战",
                                .oklbl1 = "再议",
                                .leading = 12});
    game::GlobalNpcAlert::show({.message = "末将愿为先锋！", .npcId = 23, .npcName = "赵云", .oklbl = "准"});
    player.waitFor("the first speaker", [&] { return player.see("迎战") != nullptr; });
    player.wait(0.5);
    player.picture("speech-with-two-answers");
    player.tap("迎战");
    player.waitFor("the second speaker", [&] { return player.see("准") != nullptr; });
    player.wait(0.5);
    player.picture("speech-that-waited");
    player.tap("准");
}

void coversWhileLoading(Player& player) {
    game::Loading::show(game::Loading::SCENE);
    player.wait(0.3);
    player.picture("cover-of-a-scene");
    game::Loading::hide();
    game::HttpLoading::show();
    player.wait(0.3);
    player.picture("cover-while-busy");
    game::HttpLoading::hide();
}

}  // namespace

// What every screen uses: a toast, a question, characters who wait for each other, and covers while something loads.
const Stage frame("frame", [](Player& player) {
    overADialog(player);
    oneAfterTheOther(player);
    coversWhileLoading(player);
});
