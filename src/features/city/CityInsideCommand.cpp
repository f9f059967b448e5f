#include "features/city/CityInsideCommand.h"

#include "game/model/BuildBuff.h"
#include "game/net/Comm.h"

namespace game {

void CityInsideCommand::execute(const Notification& notification) {
    const CityBuilding* building = BuildBuff::find(notification.body["nType"].integer());
    if (!building) return;
    if (building->type == CityBuilding::UNIVERSITY) server().sendCommand(NET_COMM_SCIENCE_INFO);
    openDialog(building->dialog);
}

}  // namespace game
