#include "game/model/LevelPassedModel.h"

#include <map>
#include <optional>

#include "game/core/CacheObject.h"
#include "game/core/Global.h"
#include "game/model/UserInfoModel.h"
#include "game/rules/TimeLength.h"
#include "kit/base/Scheduler.h"

namespace game {
namespace {

std::optional<std::map<int, int>> levelPassedDic;  // none: not loaded yet
std::string owner;                                 // whose they are

Value& stored() {
    return CacheObject::instance().userLevelPassedInfo[UserInfoModel::strUserName];
}

// The server's clock as it runs on since the login, in seconds: after midnight it is another day than at the login.
std::int64_t serverNow() {
    const std::int64_t passed = kit::Scheduler::current().clock().ticks() - Global::initTime;
    return static_cast<std::int64_t>((Global::serverTime + static_cast<double>(passed)) / 1000);
}

bool isLoaded() {
    return levelPassedDic && owner == UserInfoModel::strUserName;
}

void startAnew() {
    levelPassedDic.emplace();
    owner = UserInfoModel::strUserName;
}

void stamp() {
    CacheObject::instance().lastTimeOfLevelPassed = serverNow();
    CacheObject::instance().save();
}

}  // namespace

void LevelPassedModel::initModel() {
    checkResetTime();
    startAnew();
    for (const auto& [type, record] : stored().fields())
        levelPassedDic->emplace(record["levelType"].integer(), record["levelPassModel"].integer());
}

void LevelPassedModel::updateLevelInfo(int levelType, int mode) {
    if (!isLoaded()) initModel();
    if (mode <= getCurrentLevelMode(levelType)) return;
    (*levelPassedDic)[levelType] = mode;
    stored().set(std::to_string(levelType), Value::object({{"levelType", levelType}, {"levelPassModel", mode}}));
    CacheObject::instance().save();
}

int LevelPassedModel::getCurrentLevelMode(int levelType) {
    if (!isLoaded()) return -1;
    const auto found = levelPassedDic->find(levelType);
    return found == levelPassedDic->end() ? -1 : found->second;
}

void LevelPassedModel::clear() {
    startAnew();
    stored() = Value::object();
    stamp();
}

void LevelPassedModel::checkResetTime() {
    const std::int64_t last = CacheObject::instance().lastTimeOfLevelPassed;
    if (last == 0)
        stamp();
    else if (!TimeLength::isSameDay(last * 1000.0, serverNow() * 1000.0))
        clear();
}

}  // namespace game
