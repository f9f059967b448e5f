#pragma once

#include <functional>
#include <string_view>

namespace game {

// Why the server refused.
struct ErrorMsgConstant {
    enum Code {
        ENO_PROP = -9,
        ENO_MONEY = -10,
        NO_ARM = -23,
        Country_Canot_fight = -30,
        EQUIP_BAG_FULL = -49,
        JUSE_ONE_TODAY = -109,
        ENO_GOLD = -201,
        ENO_RESOURCE = -202,
        ENO_SCIENCE = -203,
        EOVER_MAX_LEVEL = -204,
        ESCIENCE_INVALID = -205,
        ETIME_DELAY = -206,
        EUPGRADING = -207,
        ENO_UPGRADING = -208,
        EGENERAL_FULL = -209,
        EGENRAL_CANNOT_FIND = -210,
        SKILL_INVALID = -211,
        HORSE_FULL = -212,
        HORSE_NONENTITY = -213,
        HORSE_UNABLE_ADORN = -214,
        GENRAL_HAVE_HORSE = -215,
        HORSE_UNABLE_DISCHARGE = -216,
        NOTBELONG_GENRAL_HORSE = -217,
        PET_FULL = -218,
        PET_NONENTITY = -219,
        PET_UNABLE_ADORN = -220,
        GENRAL_HAVE_PET = -221,
        PET_UNABLE_DISCHARGE = -222,
        NOTBELONG_GENRAL_PET = -223,
        BUILDING_VIP_UPGRADED_TOP_LEVEL = -224,
        ATHLETICS_PLAYER_ERROR = -225,
        ATHLETICS_PLAYER_ATTACKED = -226,
        COMPETE_ING = -227,
    };
};

namespace NetResultErrAlert {

// Tells the player what failed and why: for a moment, or, with a callback, as a question.
void showErrAlert(int result, std::string_view title, std::function<void()> callback = {});

}  // namespace NetResultErrAlert
}  // namespace game
