#pragma once

#include <functional>
#include <string>
#include <string_view>

namespace game {

// What a deed takes: items of one kind, and ingots for those that the player lacks.
//
//     payWith(ItemPrice::THIRD_SKILL_SLOT, [gid](int ingots) {
//         Comm::instance().ask(NET_COMM_GENERAL_SKILL_HOLE, {gid, ingots});
//     });
//     payWith(ItemPrice::pearls(need.pearls, "lv_message_2"), …);
struct ItemPrice {
    enum Asks { ALWAYS, AS_SET, WITHOUT_ANY, NEVER };  // as set: in the settings, for all that costs ingots

    int item = 0;
    int count = 1;
    int each = 0;          // ingots for one that is missing; 0: as in the shop
    int freeFrom = count;  // with so many in the bag nothing is asked
    Asks asks = ALWAYS;
    std::string_view question = {};  // text: {0} the ingots, {1} `also`
    std::string_view questionWithoutAny = question;
    std::string also = {};
    std::string_view title = {};                 // of the question
    std::string_view poor = "not_enough_money";  // to a player who lacks the ingots …
    std::string_view failed = {};                // … or what he can't do, before the usual reason
    bool onCredit = false;                       // the server refuses who lacks them

    int ingots() const;  // for what is missing now
    bool isWithinReach() const;

    static const ItemPrice THIRD_SKILL_SLOT, FOURTH_SKILL_SLOT, SKILL_OFF, FORMATION_SLOT;
    static const ItemPrice SECOND_SOCKET, THIRD_SOCKET, GEM_SMASHED, GEM_KEPT;
    static const ItemPrice NEW_NAME, SCIENCE_SPEED_UP;
    static ItemPrice pearls(int count, std::string_view question);  // what levels cost beside silver
};

// Refuses a player who lacks the ingots, asks the others whether they want to spend them, and tells `then` how many.
void payWith(
    const ItemPrice& price, std::function<void(int ingots)> then, std::function<void()> declined = [] {});

}  // namespace game
