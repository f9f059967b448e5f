#pragma once

#include <functional>
#include <limits>
#include <optional>
#include <string>
#include <string_view>

namespace game {

// What a deed takes: items of one kind, ingots for those that the player lacks, and silver.
//
//     payWith(ItemPrice::THIRD_SKILL_SLOT, [gid](int ingots) {
//         server().ask(NET_COMM_GENERAL_SKILL_HOLE, {gid, ingots});
//     });
//     payWith(ItemPrice::pearls(need.pearls, "lv_message_2"), …);
struct ItemPrice {
    enum Asks { AS_SET, ALWAYS };                                  // as set: in the settings, for all that costs ingots
    static constexpr int NEVER = std::numeric_limits<int>::max();  // of `freeFrom`

    int item = 0;  // 0: ingots alone pay
    int count = 1;
    int each = 0;          // ingots for one that is missing; 0: as in the shop
    int freeFrom = count;  // with so many in the bag it is not always asked
    int silver = 0;
    Asks asks = ALWAYS;
    std::string_view question = {};  // text: {0} the ingots, {1} `also`; empty: it only names the price
    std::string_view questionWithoutAny = question;
    std::string also = {};
    std::string words = {};                      // the whole question, where it tells more
    std::string loses = {};                      // what the deed destroys: he reads it first, however he pays
    std::string_view title = {};                 // of the question
    std::string_view poor = "not_enough_money";  // to a player who lacks the ingots …
    std::string_view failed = {};                // … or what he can't do, before the usual reason
    std::function<void()> refuse = {};           // … or all that happens then
    bool asksFirst = false;                      // he is told what he lacks only when he agrees
    bool onCredit = false;                       // the server refuses who lacks ingots

    int ingots() const;  // for what is missing now
    bool isWithinReach() const;

    static const ItemPrice THIRD_SKILL_SLOT, FOURTH_SKILL_SLOT, SKILL_OFF, FORMATION_SLOT;
    static const ItemPrice SECOND_SOCKET, THIRD_SOCKET, GEM_SMASHED, GEM_KEPT;
    static const ItemPrice NEW_NAME, SCIENCE_SPEED_UP;
    static ItemPrice pearls(int count, std::string_view question);  // what levels cost beside silver
};

// The one way to spend ingots. It refuses a player who lacks them, asks the others whether they want to spend them, and
// tells `then` how many. While he was asked the price may have changed: he never pays more than he has agreed to.
void payWith(
    const ItemPrice& price, std::function<void(int ingots)> then, std::function<void()> declined = [] {});

// Where the deed itself may have changed meanwhile: its price now; none when there is nothing to pay for any more.
using PriceNow = std::function<std::optional<ItemPrice>()>;
void payWith(
    PriceNow price, std::function<void(int ingots)> then, std::function<void()> declined = [] {});

}  // namespace game
