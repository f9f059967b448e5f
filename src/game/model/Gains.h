#pragma once

#include <string>
#include <vector>

namespace game {

// Something that the player wins, buys or finds.
//
//     showMsg(msg("prop_tips_8") + grant({.what = Gain::ITEM, .type = 1, .count = 30}));  // …获得小血瓶X30
struct Gain {
    enum What { ITEM, EQUIPMENT, HORSE, PET, SKILL, GEM, SILVER, INGOTS };

    What what = ITEM;
    int type = 0;  // its row in the tables; coins have none
    int count = 1;
    int id = 0;                    // the server's, of everything but items and coins
    int extraKind = 0, extra = 0;  // of equipment
};

std::string nameOf(const Gain& gain);  // 小血瓶; empty when there is no such thing

// Puts it where the player keeps such things, and tells what it was. What the tables don't know is left out.
std::string grant(const Gain& gain);                // 小血瓶X30
std::string grant(const std::vector<Gain>& gains);  // 小血瓶X30,经验球X2

}  // namespace game
