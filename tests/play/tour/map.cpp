#include "Tour.h"

namespace {

// The line breaks before the server has said which campaigns are open: that comes by itself afterwards.
void openMap(Player& player) {
    player.order("silent=1");
    player.tap("map");
    player.lookFor("campaign1");
    player.wait(1);
    player.order("silent=");
    player.order("hang_up=1");
    player.wait(3);
}

}  // namespace

// The scroll of the campaigns on the first day: somebody has captured two of them, it is dragged and flung, and the
// player's figure walks to a campaign.
const Stage map("map", [](Player& player) {
    openMap(player);
    player.picture("first-day");
    player.push(199, R"({"captueArr": [{"halvexLevel": 2, "nickname": "乙"}, {"halvexLevel": 3, "nickname": "乙"}]})");
    player.wait(0.5);
    player.picture("captured");
    player.drag({800, 400}, {300, 400});
    player.wait(1);
    player.picture("dragged");
    player.drag({300, 400}, {900, 400});
    player.tap("campaign1");
    player.lookFor("组队作战");
    player.wait(0.5);
    player.picture("stages");
    player.tap("返回");
    player.tap("back");
    player.waitForPalace();
});
