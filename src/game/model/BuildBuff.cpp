#include "game/model/BuildBuff.h"

#include <cmath>

#include "game/core/CClog.h"
#include "game/rules/Ini_Rules.h"

namespace game {

const std::vector<CityBuilding>& BuildBuff::buildings() {
    using Player = UserInfoModel;
    static const auto workshop = [](int type, BuildingLevel& level) {
        return CityBuilding{.type = type, .dialog = level.dialog(), .level = &level};
    };
    static const std::vector<CityBuilding> BUILDINGS = {
        workshop(1, Player::winBarLv),
        workshop(2, Player::horseRefreshNum),
        workshop(3, Player::univerSityLv),
        workshop(4, Player::SkillHallLv),
        workshop(5, Player::blacksmithShopLv),
        workshop(6, Player::petRefreshNum),
        {.type = 7, .dialog = "Government", .shrineLevel = &Player::govermentLv, .buff = &Player::shortAtkBuff},
        {.type = 8, .dialog = "Dragon", .shrineLevel = &Player::dragonTownerLv, .buff = &Player::missBuff},
        {.type = 9, .dialog = "MedicalCenter", .shrineLevel = &Player::medicalCenterLv, .buff = &Player::hpBuff},
        {.type = 10, .dialog = "NuwaStatues", .shrineLevel = &Player::nuwaStatuesLv, .buff = &Player::defBuff},
        workshop(11, Player::intensifyLv),
        {.type = 12, .dialog = "WisdomSprings", .shrineLevel = &Player::wisdomSpringsLv, .buff = &Player::longAtkBuff},
        workshop(13, Player::gemShopLv),
    };
    return BUILDINGS;
}

const CityBuilding* BuildBuff::find(int type) {
    return type >= 1 && type <= static_cast<int>(buildings().size()) ? &buildings()[type - 1] : nullptr;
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
    const bool isUsedToday = stime != 0 && UserInfoModel::isLoginDay(stime);
    if (!building->isShrine()) {
        *building->level = lv;
        if (isUsedToday) UserInfoModel::changeFirstUsed(building->level->key());
        return;
    }
    if (isUsedToday) UserInfoModel::changeSacrificeRoom(building->dialog, false);
    *building->shrineLevel = lv;
    const Rule_building_text* rule = Ini_Rules::rulesBuildingTextDic().find(type);
    const double percent = rule ? lv * rule->fOutput * 100 : 0;
    *building->buff = static_cast<int>(percent);
    CClog("SacrificeRoom", "BuildBuff", "建筑类型为{0},当前等级{1},武将加成{2}%", type, lv, std::lround(percent));
}

}  // namespace game
