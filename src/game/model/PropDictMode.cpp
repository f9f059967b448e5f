#include "game/model/PropDictMode.h"

#include "game/core/AppFacade.h"
#include "game/core/MenuType.h"
#include "game/core/Notifications.h"
#include "game/rules/MathUtils.h"

namespace game {

int PropDictMode::count(int type) {
    const auto found = dictProp.find(type);
    return found == dictProp.end() ? 0 : found->second;
}

void PropDictMode::propReduce(int type, std::int64_t num) {
    if (count(type) == 0) return;
    MathUtils::raise(dictProp[type], -num);
    if (count(type) <= 0) dictProp.erase(type);
}

void PropDictMode::propIncrease(int type, int num) {
    MathUtils::raise(dictProp[type], num);
    if (count(type) <= 0) dictProp.erase(type);
    sendNotification(notify::OPERATOR_BTN_EFFECT, MenuType::PROP);
}

}  // namespace game
