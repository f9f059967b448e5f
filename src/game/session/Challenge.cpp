#include "game/session/Challenge.h"

#include <algorithm>

#include "game/core/Prompts.h"
#include "game/model/BuildBuff.h"
#include "game/model/ConstantGlobal.h"
#include "game/model/GeneralArrModel.h"
#include "game/model/UserInfoModel.h"
#include "game/net/Comm.h"
#include "game/session/Say.h"

namespace game {

bool Challenge::canFight() {
    if (!GeneralArrModel::canFight()) sendToUniversity();
    return GeneralArrModel::canFight();
}

void Challenge::sendToUniversity() {
    say("NO_ARM");
    sendNotification("CITYINSIDE_COMMAND", {{"nType", CityBuilding::UNIVERSITY}});
}

void Challenge::attack(const std::string& nickname) {
    if (server().awaits(NET_COMM_PLAYER_WAR) || !canFight()) return;  // one at a time
    if (left() == 0) return GlobalMessage::showMsg("今天的讨伐次数已用完");
    server().ask(NET_COMM_PLAYER_WAR, {nickname});
}

int Challenge::left() {
    return std::max(ConstantGlobal::ATTACK_NUM_MAX - UserInfoModel::attackNum, 0);
}

}  // namespace game
