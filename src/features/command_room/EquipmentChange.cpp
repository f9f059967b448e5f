#include "features/command_room/EquipmentChange.h"

#include <algorithm>
#include <vector>

#include "features/command_room/Formation.h"
#include "game/core/Notifications.h"
#include "game/model/StatKinds.h"
#include "game/net/Comm.h"
#include "game/session/Say.h"

namespace game {
namespace {

struct Change {
    int gid, worn, wanted;
    EquipmentChange::Step step = EquipmentChange::OFF;  // that has been asked for
};
std::vector<Change> changes;

// What he wears where the other piece belongs.
int wornInPlaceOf(int piece, int gid) {
    const EquipmentData* wanted = EquipmentDictMode::find(piece);
    const GeneralPtr general = GeneralArrModel::getGeneralById(gid);
    const StatKind* kind = wanted ? statKind(wanted->nKind) : nullptr;
    return kind && general ? (*general).*kind->slotId : 0;
}

}  // namespace

void EquipmentChange::begin(int gid, int wanted) {
    const int worn = wornInPlaceOf(wanted, gid);
    if (worn == 0) return;
    std::erase_if(changes, [worn](const Change& change) { return change.worn == worn; });
    changes.push_back({.gid = gid, .worn = worn, .wanted = wanted});
}

bool EquipmentChange::tookOff(int piece) {
    const auto change =
        std::ranges::find_if(changes, [piece](const Change& one) { return one.step == OFF && one.worn == piece; });
    if (change == changes.end()) return false;
    change->step = ON;
    server().ask(NET_COMM_EQUIP_TAKEON, {change->gid, change->wanted});
    return true;
}

bool EquipmentChange::putOn(int piece) {
    return std::erase_if(changes, [piece](const Change& one) { return one.step == ON && one.wanted == piece; }) > 0;
}

void EquipmentChange::refused(Step step, const Value& question) {
    std::erase_if(changes, [&](const Change& change) {
        const int piece = step == OFF ? change.worn : change.wanted;
        return change.step == step && (question.isNull() || question[1].integer() == piece);
    });
}

void EquipmentChange::forget() {
    changes.clear();
}

CommandRoomMediator::CommandRoomMediator() : Mediator(NAME) {
    on(CHANGEEQUIPTAKEOFF, [](const Notification& change) {
        EquipmentChange::begin(change.body["gid"].integer(), change.body["equipid"].integer());
    });
    on(notify::CAME_BACK, [](const Notification&) { Formation::saveAgain(); });
    on("COMMANDROOM_GENERNALWORK", [](const Notification&) { say("commandingroom_noGeneralPos"); });
    on(notify::GAME_COMMAND, [](const Notification& news) {
        if (news.type == notify::GAME_RCONNECT) EquipmentChange::forget();
    });
}

}  // namespace game
