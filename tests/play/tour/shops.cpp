#include "Tour.h"
#include "features/recruiting/RecruitingShop.h"
#include "game/core/AppFacade.h"
#include "game/core/Notifications.h"
#include "game/net/Comm.h"
#include "game/rules/Language.h"
#include "kit/controls/List.h"

using namespace game;

namespace {

// An offer that is gone for a moment, as when two clocks differ, is shown again as it was.
void loseOffersForAMoment(Player& player, const RecruitingShop& shop) {
    const Value::List all = shop.offers;
    for (const Value::List& now : {Value::List(), all}) {
        shop.offers = now;
        sendNotification(notify::UPDATE_DIALOG, {}, shop.dialog);
        player.wait(0.1);
        sendNotification(notify::RESOURCE_UPDATA);
        player.wait(0.1);
        if (now.empty() && player.see("buyBtn")) throw std::runtime_error("the page shows behind who speaks");
    }
    player.lookFor("buyBtn");
}

// A later server may know generals, skills and animals that this game does not.
void hearOfStrangers(Player& player, const RecruitingShop& shop) {
    constexpr int STRANGER = 30'000;
    const auto hear = [&](int message, const char* offer) {
        server().hear(
            message,
            {{"result", 1}, {"kind", 2}, {offer, 77}, {std::string(shop.id), 77}, {std::string(shop.type), STRANGER}});
        player.wait(0.5);
    };
    hear(shop.messages.draw, "gid");
    hear(shop.messages.take, "gid");
    player.lookFor("buyBtn");
}

// Ten offers still come one after the other, the newest chosen, until he chooses one himself.
void chooseWhileMoreCome(Player& player) {
    const auto isList = [](const kit::DisplayObject& object) { return dynamic_cast<const kit::List*>(&object); };
    const auto& list = dynamic_cast<const kit::List&>(*player.find(isList));
    while (list.selected() == 0) player.tap("list2");  // again, when the row has just moved there
    player.wait(1.5);
    if (list.selected() < 2) throw std::runtime_error("another offer has taken the place of the chosen one");
}

// A new general goes by himself. Whoever reaches for his button too late hits nothing that costs.
void reachTooLate(Player& player, const RecruitingShop& shop) {
    player.lookFor("leave");
    const kit::Point finger = *player.reach("leave");
    player.waitFor("the house", [&] { return !player.see("leave"); });
    for (int tap = 0; tap < 3; ++tap) {
        player.tapAt(finger);
        player.wait(0.4);
    }
    if (shop.offers.size() != 1) throw std::runtime_error("a late tap has drawn again");
}

void visit(Player& player, const RecruitingShop& shop) {
    const std::string name(shop.dialog);
    const auto offers = [&shop] { return shop.offers.size(); };
    sendNotification("CITYINSIDE_COMMAND", {{"nType", shop.building}});
    player.lookFor("返回");
    player.wait(1);
    player.picture(name + "-greeting");
    player.tap(Language::msg(shop.texts.draw));
    player.waitFor("an offer", [&] { return offers() == 1; });
    for (const double moment : {0.15, 0.5, 0.3, 0.8, 1.4, 0.6, 2.0}) {
        player.wait(moment);
        player.picture(name + "-reveal");
    }
    if (shop.sellsGenerals()) reachTooLate(player, shop);
    player.wait(2);
    player.tap(Language::msg(shop.texts.tenDraws));
    player.waitFor("ten offers", [&] { return offers() == 11; });
    player.wait(1.6);
    player.picture(name + "-ten");
    chooseWhileMoreCome(player);
    player.wait(7);
    player.picture(name);
    player.tap("buyBtn");
    player.waitFor("a purchase", [&] { return offers() == 10; });
    player.wait(0.5);
    player.picture(name + "-bought");
    loseOffersForAMoment(player, shop);
    hearOfStrangers(player, shop);
    player.tap("返回");
    player.wait(0.3);
}

}  // namespace

// In each of the four houses one draw, ten draws and a purchase.
const Stage shops("shops", [](Player& player) {
    for (const RecruitingShop& shop : RecruitingShop::all()) visit(player, shop);
});
