#include "game/session/NetResultErrAlert.h"

#include <algorithm>
#include <string>

#include "game/core/Prompts.h"
#include "game/rules/Language.h"

namespace game {
namespace {

using Error = ErrorMsgConstant;

// clang-format off
constexpr struct Text { int code; const char* text; } TEXTS[] = {
    {Error::ENO_GOLD,                        "town_lbl_resTradeItem4"},
    {Error::ENO_RESOURCE,                    "eno_resource"},
    {Error::ENO_MONEY,                       "eno_money"},
    {Error::ENO_PROP,                        "eno_prop"},
    {Error::ENO_SCIENCE,                     "eno_science"},
    {Error::EOVER_MAX_LEVEL,                 "eover_max_level"},
    {Error::ESCIENCE_INVALID,                "escience_invalid"},
    {Error::ETIME_DELAY,                     "etime_delay"},
    {Error::EUPGRADING,                      "etime_delay"},
    {Error::ENO_UPGRADING,                   "eno_upgrading"},
    {Error::EGENERAL_FULL,                   "egeneral_full"},
    {Error::EGENRAL_CANNOT_FIND,             "egeneral_cannot_fint"},
    {Error::SKILL_INVALID,                   "eno_no_skill"},
    {Error::JUSE_ONE_TODAY,                  "eno_no_today"},
    {Error::EQUIP_BAG_FULL,                  "prop_bag_full"},
    {Error::HORSE_FULL,                      "horse_message_2"},
    {Error::HORSE_NONENTITY,                 "horse_message_25"},
    {Error::HORSE_UNABLE_ADORN,              "horse_message_26"},
    {Error::GENRAL_HAVE_HORSE,               "horse_message_27"},
    {Error::HORSE_UNABLE_DISCHARGE,          "horse_message_28"},
    {Error::NOTBELONG_GENRAL_HORSE,          "horse_message_29"},
    {Error::PET_FULL,                        "pet_message_2"},
    {Error::PET_NONENTITY,                   "pet_message_25"},
    {Error::PET_UNABLE_ADORN,                "pet_message_26"},
    {Error::GENRAL_HAVE_PET,                 "pet_message_27"},
    {Error::PET_UNABLE_DISCHARGE,            "pet_message_28"},
    {Error::NOTBELONG_GENRAL_PET,            "pet_message_29"},
    {Error::BUILDING_VIP_UPGRADED_TOP_LEVEL, "building_up_fail_for_vip_top_level"},
    {Error::Country_Canot_fight,             "alert_eno_countryWar_cant_fight"},
};
// clang-format on

std::string reason(int code) {
    const auto row = std::ranges::find(TEXTS, code, &Text::code);
    return row == std::end(TEXTS) ? Language::msg("eno_unknown") + std::to_string(code) : Language::msg(row->text);
}

}  // namespace

void NetResultErrAlert::showErrAlert(int result, std::string_view title, std::function<void()> callback) {
    const std::string message = std::string(title) + ": \n" + reason(result);
    if (!callback || result == Error::ENO_MONEY) return GlobalMessage::showMsg(message);
    GlobalAlert::show(message, std::string(title) + "!", std::move(callback), [] {});
}

}  // namespace game
