#include "features/command_room/EquipmentChange.h"

#include <algorithm>
#include <vector>

#include "game/model/StatKinds.h"
#include "game/net/Comm.h"

namespace game {
namespace {

struct Change {
    int gid, worn, wanted;
    bool isOff = false;  // the old piece
};
std::vector<Change> changes;

// What he wears where the other piece belongs.
int wornInPlaceOf(int piece, int gid) {
    const EquipmentData* wanted = EquipmentDictMode::find(piece);
    const GeneralPtr general = GeneralArrModel::getGeneralById(gid);
    const StatKind* kind = wanted ? statKind(wanted->nKind) : nullptr;
    return kind && general ? (*general).*kind->slotId : 0;
}

void end(bool isOff, int Change::*piece, const kit::Value& question) {
    std::erase_if(changes, [&](const Change& change) {
        return change.isOff == isOff && (question.isNull() || question[1].integer() == change.*piece);
    });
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
        std::ranges::find_if(changes, [piece](const Change& one) { return !one.isOff && one.worn == piece; });
    if (change == changes.end()) return false;
    change->isOff = true;
    server().ask(NET_COMM_EQUIP_TAKEON, {change->gid, change->wanted});
    return true;
}

bool EquipmentChange::putOn(int piece) {
    return std::erase_if(changes, [piece](const Change& one) { return one.isOff && one.wanted == piece; }) > 0;
}

void EquipmentChange::takeOffRefused(const kit::Value& question) {
    end(false, &Change::worn, question);
}

void EquipmentChange::putOnRefused(const kit::Value& question) {
    end(true, &Change::wanted, question);
}

void EquipmentChange::forget() {
    changes.clear();
}

}  // namespace game
