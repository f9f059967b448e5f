#include "game/model/BuildBuff.h"

#include <algorithm>
#include <cmath>

#include "game/core/CClog.h"
#include "game/core/ServerClock.h"
#include "game/rules/Ini_Rules.h"

namespace game {

const std::vector<CityBuilding>& BuildBuff::buildings() {
    using Player = UserInfoModel;
    using enum CityBuilding::Type;
    static const auto workshop = [](int type, BuildingLevel& level) {
        return CityBuilding{.type = type, .dialog = level.dialog(), .level = &level};
    };
    static const auto shrine = [](int type, std::string_view dialog, int& level, int& buff) {
        return CityBuilding{.type = type, .dialog = dialog, .shrineLevel = &level, .buff = &buff};
    };
    static const std::vector<CityBuilding> BUILDINGS = {
        workshop(WINE_BAR, Player::winBarLv),
        workshop(STABLE, Player::horseRefreshNum),
        workshop(UNIVERSITY, Player::univerSityLv),
        workshop(SKILL_HALL, Player::SkillHallLv),
        workshop(BLACKSMITH, Player::blacksmithShopLv),
        workshop(PET_SHRINE, Player::petRefreshNum),
        shrine(GOVERNMENT, "Government", Player::govermentLv, Player::shortAtkBuff),
        shrine(DRAGON_TOWER, "Dragon", Player::dragonTownerLv, Player::missBuff),
        shrine(MEDICAL_CENTER, "MedicalCenter", Player::medicalCenterLv, Player::hpBuff),
        shrine(NUWA_STATUES, "NuwaStatues", Player::nuwaStatuesLv, Player::defBuff),
        workshop(FURNACE, Player::intensifyLv),
        shrine(WISDOM_SPRINGS, "WisdomSprings", Player::wisdomSpringsLv, Player::longAtkBuff),
        workshop(GEM_SHOP, Player::gemShopLv),
    };
    return BUILDINGS;
}

const CityBuilding* BuildBuff::find(int type) {
    return type >= 1 && type <= static_cast<int>(buildings().size()) ? &buildings()[type - 1] : nullptr;
}

const CityBuilding* BuildBuff::ofDialog(std::string_view id) {
    const auto found = std::ranges::find(buildings(), id, &CityBuilding::dialog);
    return found == buildings().end() ? nullptr : &*found;
}

void BuildBuff::initBuff() {
    for (const CityBuilding& building : buildings()) {
        if (!building.isShrine()) continue;
        *building.shrineLevel = 1;
        *building.buff = 2;
    }
    UserInfoModel::restSacrificeDic();
}

void BuildBuff::updataBuildLvAndBuff(int type, int lv, int stime) {
    const CityBuilding* building = find(type);
    if (!building) return;
    const bool isUsedToday = ServerClock::isToday(stime);
    if (!building->isShrine()) {
        if (isUsedToday) UserInfoModel::changeFirstUsed(building->level->key());
        *building->level = lv;
        return;
    }
    if (isUsedToday) UserInfoModel::changeSacrificeRoom(building->dialog, false);
    *building->shrineLevel = lv;
    const Rule_building_text* rule = Ini_Rules::rulesBuildingTextDic().find(type);
    const double percent = rule ? lv * rule->fOutput * 100 : 0;
    *building->buff = Value(percent).integer();
    CClog("SacrificeRoom", "BuildBuff", "建筑类型为{0},当前等级{1},武将加成{2}%", type, lv, std::lround(percent));
}

}  // namespace game
