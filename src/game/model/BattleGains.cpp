#include "game/model/BattleGains.h"

#include "game/model/Data_CommandRoom.h"
#include "game/model/UserInfoModel.h"

namespace game {

BattleGains takeBattleGains(const Value& reply) {
    constexpr int BY_HAND = 10;  // from this level on a general rises in the command room only
    BattleGains gains{.result = reply["result"].integer(), .gold = reply["gold"].integer()};
    const int before = UserInfoModel::gold;
    UserInfoModel::gold += gains.gold;
    // A full purse stays as it is, but a victory brings repute, too.
    if (UserInfoModel::gold == before) UserInfoModel::askForCoins();
    for (const Value& gain : reply["genArr"].items()) {
        const int exp = gain["exp"].integer();
        gains.exp += exp;
        const GeneralPtr general = GeneralArrModel::getGeneralById(gain["gid"].integer());
        if (!general) continue;  // right after his login the generals are still on their way
        general->nExp += exp;
        general->lastExperience += exp;
        if (general->lastExperience > general->nTotalExp && general->nLv < BY_HAND) gains.levelUpVec.push_back(general);
    }
    return gains;
}

void joinCaptive(Value reply, const Value& skills) {
    reply.set("status", reply["pos"].integer() == -1 ? 0 : 1);
    reply.set("arr", skills);
    Data_CommandRoom::newEmployee(reply);
}

}  // namespace game
