#include "Tour.h"

namespace {

void answer(Player& player, std::string_view text, std::string_view verdict, const std::string& name) {
    player.lookFor("求助");
    player.wait(1);
    player.picture(name);
    player.tap(text);
    player.lookFor(verdict);
    player.wait(1);
    player.picture(name + "-verdict");
}

}  // namespace

// The day's offering: the shrine rises a level, and its bonus with it. Then a riddle, at first answered wrong.
const Stage shrine("shrine", [](Player& player) {
    player.tap("city");
    player.tap("wisdomSprings");
    player.lookFor("解答谜题");
    player.wait(1);
    player.picture("shrine");
    player.tap("升级");
    player.wait(2.6);
    player.picture("offering");
    player.wait(4);
    player.picture("shrine-risen");
    player.tap("解答谜题");
    player.lookFor("接受挑战");
    player.wait(1);
    player.picture("riddle-dare");
    player.tap("接受挑战");
    answer(player, "西", "再次解答", "riddle-wrong");
    player.tap("close");
    player.wait(0.5);
    player.tap("解答谜题");
    player.lookFor("再次解答");
    player.wait(1);
    player.picture("riddle-again");
    player.tap("再次解答");
    answer(player, "东", "继续", "riddle-right");
    player.tap("继续");
    player.lookFor("领取奖励");
    player.wait(1);
    player.picture("riddle-reward");
    player.tap("领取奖励");
    player.wait(1);
    player.picture("riddle-rewarded");
    player.tap("返回");
});
