#include "game/session/Allowance.h"

#include "game/model/GeneralArrModel.h"
#include "game/model/UserInfoModel.h"
#include "game/rules/Language.h"
#include "game/rules/Player.h"
#include "game/session/Say.h"

namespace game {
namespace {

constexpr std::string_view MODES[] = {"level_mode_easy", "level_mode_hard", "level_mode_challenge", "level_mode_hell"};

int fightsADay() {
    return privileges(UserInfoModel::vipLv).battlesADay;
}

bool orSay(bool isAllowed, std::string_view refusal) {
    if (!isAllowed) say(refusal);
    return isAllowed;
}

}  // namespace

int Allowance::fightsLeft() {
    return fightsADay() - UserInfoModel::warNum;
}

std::string Allowance::written() {
    return std::to_string(fightsLeft()) + "/" + std::to_string(fightsADay());
}

bool Allowance::hasFight(std::string_view refusal) {
    return orSay(fightsLeft() > 0, refusal);
}

bool Allowance::hasSoldiers() {
    return orSay(GeneralArrModel::canFight(), "NO_ARM");
}

std::string levelModeName(int mode) {
    return Language::msg(MODES[mode]);
}

kit::Value levelModeWords() {
    kit::Value modes = kit::Value::list();
    for (int mode = 0; mode < static_cast<int>(std::size(MODES)); ++mode) {
        const bool isChosen = mode == UserInfoModel::levelMode();
        const std::string picture = "HALVEX_LEVELS:level_mode_" + std::to_string(mode);
        modes.add({{"pic", isChosen ? picture + "_selected" : picture},
                   {"name", levelModeName(mode)},
                   {"a", isChosen ? 1 : 0.65},
                   {"colour", isChosen ? "#FFFFFF" : "#B8B0A4"}});
    }
    return modes;
}

}  // namespace game
