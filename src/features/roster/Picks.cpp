/*
 * Manages the picked generals directly in CommandRoom::flyItemArr, so whoever reads that array
 * sees a change at once. A 0 marks a free place, and removing or renewing frees places without
 * shifting the others. need() derives the price from the number picked, and whyNot() holds it
 * against the silver and strength at hand.
 */
#include "features/roster/Picks.h"

#include <algorithm>

#include "game/model/CommandRoom.h"
#include "game/model/UserInfoModel.h"
#include "game/rules/MathUtils.h"

namespace game {
namespace {

auto& places = CommandRoom::flyItemArr;

}  // namespace

int Picks::count() {
    return static_cast<int>(std::ranges::count_if(places, [](int gid) { return gid > 0; }));
}

bool Picks::has(int gid) {
    return std::ranges::count(places, gid) > 0;
}

std::string Picks::names() {
    std::string all;
    for (const int gid : places)
        if (const GeneralPtr general = GeneralArrModel::getGeneralById(gid))
            all += (all.empty() ? "" : "、") + general->strName;
    return all;
}

int Picks::strength() {
    int all = 0;
    for (const int gid : places)
        if (const GeneralPtr general = GeneralArrModel::getGeneralById(gid)) MathUtils::raise(all, general->battle());
    return all;
}

std::vector<GeneralPtr> Picks::candidates(const GeneralData& target) {
    // A copy, so that erasing here leaves arrGenerals whole.
    std::vector<GeneralPtr> generals = GeneralArrModel::arrGenerals;
    std::erase_if(generals, [&](const GeneralPtr& one) {
        return one->nstate() > 0 || one->nId == target.nId || one->nId == UserInfoModel::genCaptain;
    });
    return generals;
}

bool Picks::add(int gid, int place) {
    // With places {7, 0, 9, 0, 0, 0}, place 3 is used as asked, while place 0 is taken and place
    // -1 asks for none, so both lead to index 1. A place past the end makes at() throw.
    const bool isFree = place >= 0 && places.at(static_cast<std::size_t>(place)) == 0;
    const auto free = isFree ? places.begin() + place : std::ranges::find(places, 0);
    if (free == places.end()) return false;
    *free = gid;
    return true;
}

void Picks::remove(int gid) {
    std::ranges::replace(places, gid, 0);
}

void Picks::renew(const GeneralData& target) {
    const std::vector<GeneralPtr> all = candidates(target);
    for (int& gid : places)
        if (std::ranges::find(all, gid, &GeneralData::nId) == all.end()) gid = 0;
}

SoaringNeed Picks::need(const GeneralData& target) {
    return soaringNeed(target.rule(), target.flyLv, count());
}

std::string_view Picks::whyNot(const GeneralData& target) {
    const SoaringNeed needed = need(target);
    if (UserInfoModel::gold < needed.silver) return "town_lbl_resTradeItem4";
    if (count() == 0) return "fly_message_2";
    // What the target already has counts too: strength 300 and flyExp 200 meet a need of 500.
    if (MathUtils::sum(strength(), target.flyExp) < needed.strength) return "fly_message_3";
    return {};
}

}  // namespace game
