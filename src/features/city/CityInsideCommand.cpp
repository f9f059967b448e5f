#include "features/city/CityInsideCommand.h"

#include "features/city/PlainBuilding.h"
#include "game/core/Prompts.h"
#include "game/model/BuildBuff.h"
#include "game/net/Comm.h"

namespace game {

void CityInsideCommand::execute(const Notification& notification) {
    const CityBuilding* building = BuildBuff::find(notification.body["nType"].integer());
    if (!building) return;
    if (building->type == CityBuilding::UNIVERSITY) Comm::instance().sendCommand(NET_COMM_SCIENCE_INFO);
    if (openDialog(building->dialog)) return;
    const auto room = PlainBuilding::of(building->dialog);
    if (!room) return;
    room->constructWithAssets(Loading::DIALOG);
    openDialog(room);
}

}  // namespace game
