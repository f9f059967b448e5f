#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "game/model/Gains.h"
#include "game/session/ItemPrice.h"
#include "kit/base/Value.h"

namespace game {

using kit::Value;

// A house that draws offers, for an item or ingots, and sells them for silver: the wine bar generals, the skill hall
// skills, the stable horses, the pet shrine pets. What tells the four apart stands in their rows; an offer lies in the
// model, where it runs out, also while nobody looks.
struct RecruitingShop {
    static constexpr int DRAWS = 10;  // at once

    struct Ware {
        std::string name;  // empty: nobody knows such a thing
        int stars = 0;     // as on a bar of stars: golden ones above 5
        int price = 0;     // silver
    };
    struct Messages {
        int list, draw, tenDraws, take;
    };
    struct Texts {
        std::string_view draw, tenDraws, take;           // buttons
        std::string_view ask, askTen, askTenItems = {};  // whether he wants to spend ingots
        std::string_view drawn;                          // {0} what it was paid with
        std::string_view drawFailed, tenFailed = {};     // before the reason; empty: not a word
        std::string_view drawnToday = {};                // where the server allows one a day
        std::string_view taken, takeFailed, lacks = {};  // lacks: silver
    };

    // Before a result: of all answers, where the offers stay; where they run out, only of refusals.
    struct Logs {
        std::string_view listed = {}, drawn, taken;
    };

    struct Tips {  // what the tutorial calls the buttons, and what waits for offers
        std::string_view draw = {}, grow = {}, close = {}, offers = {};
    };

    int building;
    std::string_view dialog;
    std::string_view sheet, ground, title;
    int item;  // that pays for a draw
    std::string_view counter;
    std::string_view id, type;  // what the messages call an offer's
    Messages messages;
    Texts texts;
    Logs logs;
    Tips tips;
    std::optional<Gain::What> what = {};  // is sold; none: generals
    Value::List& offers;                  // {id, type, delay}, the newest first
    bool runsOut = false;                 // the list is known to the server alone, and counted down here
    Ware (*ware)(int type);

    bool sellsGenerals() const { return !what; }
    Gain::What whatIs(int type) const;  // an offer, where no generals are sold: the stable has a pet at times
    int price(int draws) const;         // ingots, without any items
    int ingots(int draws) const { return cost(draws).ingots(); }  // beside the items that the player has
    ItemPrice cost(int draws) const;
    std::string question(int draws) const;

    void list(const Value& arr) const;  // all that is on offer now
    void add(const Value& arr) const;   // before the others
    int place(int offer) const;         // -1: it is gone
    int remove(int offer) const;        // its place until now
    bool knows(int type) const;         // else the log tells of it

    static const std::vector<RecruitingShop>& all();
};

}  // namespace game
