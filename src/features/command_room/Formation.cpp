#include "features/command_room/Formation.h"

#include <algorithm>
#include <array>
#include <cmath>

#include "features/command_room/GeneralInfo.h"
#include "game/model/ConstantGlobal.h"
#include "game/model/UserInfoModel.h"
#include "game/net/Comm.h"
#include "game/rules/Generals.h"
#include "game/session/ItemPrice.h"

namespace game {
namespace {

constexpr std::array<kit::Point, Formation::PLACES + Formation::OFFERS> FEET = {{{1071, 345},
                                                                                 {952, 450},
                                                                                 {804, 553},
                                                                                 {686, 345},
                                                                                 {567, 450},
                                                                                 {452, 553},
                                                                                 {355, 345},
                                                                                 {231, 450},
                                                                                 {107, 553},
                                                                                 {1271, 365},
                                                                                 {1571, 365},
                                                                                 {1184, 553},
                                                                                 {1484, 553}}};

// How badly somebody stands whose feet are there on the screen: of a general it counts how much is hidden.
int faults(int place, kit::Point feet, float sceneWidth) {
    constexpr float PLATE_LEFT = 80, PLATE_RIGHT = 110, BUTTONS = 120, BUTTONS_TOP = 392;
    constexpr int GENERAL_HIDDEN = 10, OFFER_HIDDEN = 1;
    const float left = feet.x - PLATE_LEFT, right = feet.x + PLATE_RIGHT;
    const float hidden = std::max(-left, right - sceneWidth + (feet.y > BUTTONS_TOP ? BUTTONS : 0));
    if (hidden <= 0) return 0;
    if (place < Formation::PLACES) return GENERAL_HIDDEN * static_cast<int>(std::ceil(hidden));
    return right > 0 && left < sceneWidth ? OFFER_HIDDEN : 0;
}

std::vector<int> unsaved;  // until the server has answered

}  // namespace

kit::Point Formation::feetOf(int place) {
    return FEET.at(static_cast<std::size_t>(place));
}

int Formation::placeAt(kit::Point feet, int from) {
    constexpr int REACH = 50;
    for (int place = 0; place < PLACES; ++place) {
        const auto distance = static_cast<int>(std::hypot(feet.x - feetOf(place).x, feet.y - feetOf(place).y));
        if (place != from && distance > 0 && distance < REACH) return place;
    }
    return -1;
}

float Formation::clearView(const std::vector<int>& places, float lies, float roomWidth, float sceneWidth) {
    constexpr float STEP = 5;
    const auto cost = [&](float x) {
        int all = 0;
        for (const int place : places) all += faults(place, {feetOf(place).x + x, feetOf(place).y}, sceneWidth);
        return std::pair(all, std::abs(x - lies));
    };
    float best = lies;
    for (float x = sceneWidth - roomWidth; x <= 0; x += STEP)
        if (cost(x) < cost(best)) best = x;
    return best;
}

std::vector<int> Formation::renewed(std::vector<int> moved, const std::vector<int>& formation) {
    const auto stands = [](const std::vector<int>& generals, int id) { return std::ranges::count(generals, id) > 0; };
    moved.resize(formation.size());
    for (int& id : moved)
        if (!stands(formation, id)) id = 0;
    for (std::size_t place = 0; place < formation.size(); ++place) {
        const int id = formation[place];
        if (id == 0 || stands(moved, id)) continue;
        int& own = moved[place];
        (own == 0 ? own : *std::ranges::find(moved, 0)) = id;
    }
    return moved;
}

kit::Value Formation::records(const std::vector<int>& generals) {
    kit::Value records = kit::Value::list();
    for (int place = 0; const int id : generals) {
        if (id > 0) records.add({{"pos", place}, {"gid", id}});
        ++place;
    }
    return records;
}

void Formation::save(const std::vector<int>& generals) {
    unsaved = generals;
    server().ask(NET_COMM_GENERAL_FORMATION, {ConstantGlobal::FORMATION_TYPE_1, records(generals)},
                 [generals](const Value&) {
                     if (unsaved == generals) unsaved.clear();
                 });
}

void Formation::saveAgain() {
    if (!unsaved.empty()) save(renewed(unsaved, UserInfoModel::generalFormation));
}

void Formation::forgetUnsaved() {
    unsaved.clear();
}

bool Formation::canRaise(const GeneralData& general) {
    if (general.nLv == general.rule().nTopLv) return false;
    if (general.lastExperience >= general.nTotalExp) return true;
    return GeneralInfo::hasSilver(general, GeneralInfo::Silver::SOME_LEFT) &&
           ItemPrice::pearls(levelNeed(general.rule(), general.nLv).pearls, "").isWithinReach();
}

}  // namespace game
