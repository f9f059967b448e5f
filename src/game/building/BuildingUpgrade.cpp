#include "game/building/BuildingUpgrade.h"

#include <algorithm>

#include "game/net/Comm.h"
#include "game/rules/City.h"
#include "game/session/NetResultErrAlert.h"
#include "kit/base/Scheduler.h"

namespace game {
namespace {

struct Request {
    int type;
    std::int64_t sent;  // ticks
};
std::vector<Request> underWay;  // the oldest first

// What was lost with its connection is never answered.
void forgetLost() {
    constexpr int PATIENCE = 10'000;  // ms
    const std::int64_t now = kit::Scheduler::current().clock().ticks();
    std::erase_if(underWay, [&](const Request& request) { return now - request.sent > PATIENCE; });
}

auto waiting(int type) {
    return std::find_if(underWay.begin(), underWay.end(), [&](const Request& one) { return one.type == type; });
}

}  // namespace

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
    forgetLost();
    if (waiting(type) != underWay.end()) return false;
    underWay.push_back({type, kit::Scheduler::current().clock().ticks()});
    Comm::instance().sendCommand(NET_COMM_BUILDING_UPGRADE, type);
    return true;
}

int BuildingUpgrade::answered(int type) {
    forgetLost();
    const auto request = type ? waiting(type) : underWay.begin();
    if (request == underWay.end()) return 0;
    const int answeredType = request->type;
    underWay.erase(request);
    return answeredType;
}

}  // namespace game
