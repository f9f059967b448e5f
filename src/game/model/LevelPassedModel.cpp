#include "game/model/LevelPassedModel.h"

#include "game/core/CacheObject.h"
#include "game/core/ServerClock.h"
#include "game/model/UserInfoModel.h"

namespace game {
namespace {

constexpr std::string_view DAY = "day";

Value& stored() {
    return CacheObject::instance().userLevelPassedInfo[UserInfoModel::account()];
}

}  // namespace

void LevelPassedModel::updateLevelInfo(int levelType, int mode) {
    if (mode <= getCurrentLevelMode(levelType)) return;
    Value& record = stored();
    if (record[DAY].integer() != ServerClock::today()) record = {{std::string(DAY), ServerClock::today()}};
    record.set(std::to_string(levelType), {{"levelType", levelType}, {"levelPassModel", mode}});
    CacheObject::instance().save();
}

int LevelPassedModel::getCurrentLevelMode(int levelType) {
    const Value& record = stored();
    const bool isOfToday = record[DAY].integer() == ServerClock::today();
    return isOfToday ? record[std::to_string(levelType)]["levelPassModel"].integer(-1) : -1;
}

}  // namespace game
