#include "features/city/CityInsideCommand.h"

#include "features/city/PlainBuilding.h"
#include "game/core/Prompts.h"
#include "game/model/BuildBuff.h"
#include "game/net/Comm.h"
#include "game/view/Dialogs.h"

namespace game {

void CityInsideCommand::execute(const Notification& notification) {
    const CityBuilding* building = BuildBuff::find(notification.body["nType"].integer());
    if (!building) return;
    std::shared_ptr<Dialog> dialog = Dialogs::registry().get(building->dialog);
    if (!dialog) dialog = PlainBuilding::of(building->dialog);
    if (!dialog) return;
    if (building->type == CityBuilding::UNIVERSITY) Comm::instance().sendCommand(NET_COMM_SCIENCE_INFO);
    dialog->constructWithAssets(Loading::DIALOG);
    openDialog(dialog);
}

}  // namespace game
