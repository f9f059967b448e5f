#include "game/rules/Player.h"

#include "game/rules/Ini_Rules.h"

namespace game {

Privileges privileges(int vipLevel) {
    const Rule_vip* vip = Ini_Rules::ruleVipDic().find(vipLevel);
    if (!vip) return {};
    const Privileges common;
    return {.battlesADay = common.battlesADay + vip->nWarNum,
            .buildingUpgrades = vip->nBuilding,
            .generalsInBattle = common.generalsInBattle + vip->nGeneral,
            .attackPercent = static_cast<int>(vip->fAttack * 100),
            .lifePercent = static_cast<int>(vip->fPower * 100)};
}

std::string randomNickname(const std::function<double()>& random) {
    enum { FIRST, SECOND, ORNAMENT, WHOLE };
    const auto draw = [&](int list) -> const std::string& {
        const auto& words = Ini_Rules::ruleNickNameArr()[list];
        return words[static_cast<std::size_t>(random() * static_cast<double>(words.size()))];
    };
    const int pattern = static_cast<int>(random() * 20);
    if (pattern >= 12 && pattern < 16) return draw(WHOLE);

    std::string name;
    if (pattern == 17 || pattern == 18) name += draw(ORNAMENT);
    name += draw(FIRST);
    if (pattern == 16) name += draw(ORNAMENT);
    name += draw(SECOND);
    if (pattern == 17 || pattern == 19) name += draw(ORNAMENT);
    return name;
}

}  // namespace game
