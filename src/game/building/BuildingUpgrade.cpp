#include "game/building/BuildingUpgrade.h"

#include "game/net/Comm.h"
#include "game/rules/City.h"
#include "game/session/NetResultErrAlert.h"

namespace game {

int BuildingUpgrade::cost(const CityBuilding& building) {
    return buildingUpgradeCost(building.type, building.lv());
}

bool BuildingUpgrade::isOpenToday(const CityBuilding& building) {
    const bool isFree = building.isShrine() ? UserInfoModel::checkSacrificeRoom(building.dialog)
                                            : UserInfoModel::getFirstUsed(building.level->key());
    return isFree || UserInfoModel::vipBuildingUpTime != 0;
}

int BuildingUpgrade::whyNot(const CityBuilding& building) {
    if (!isOpenToday(building)) return ErrorMsgConstant::JUSE_ONE_TODAY;
    if (cost(building) == 0) return ErrorMsgConstant::EOVER_MAX_LEVEL;
    if (UserInfoModel::gold <= cost(building)) return ErrorMsgConstant::ENO_GOLD;  // the last coin buys nothing
    return 0;
}

bool BuildingUpgrade::request(int type) {
    return server().ask(NET_COMM_BUILDING_UPGRADE, {type});
}

}  // namespace game
