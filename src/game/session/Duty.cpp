#include "game/session/Duty.h"

#include <algorithm>

#include "game/model/ConstantGlobal.h"
#include "game/model/UserInfoModel.h"
#include "game/net/Comm.h"
#include "game/session/Say.h"

namespace game {

int Duty::freePlace() {
    const std::vector<int>& places = UserInfoModel::generalFormation;
    const auto free = std::ranges::find(places, 0);
    return free == places.end() ? -1 : static_cast<int>(free - places.begin());
}

bool Duty::rest(int gid) {
    if (UserInfoModel::fuGeneral() >= ConstantGlobal::FULL_GENERAL) return say("commandingroom_full"), false;
    if (UserInfoModel::formationNum() == 1) return say("change_main"), false;
    return server().ask(NET_COMM_GENERAL_FREE, {gid});
}

bool Duty::work(int gid) {
    const int place = freePlace();
    if (place < 0) return say("commandingroom_noGeneralPos"), false;
    return server().ask(NET_COMM_GENERAL_WORK, {gid, place});
}

}  // namespace game
