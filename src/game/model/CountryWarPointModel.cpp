/*
 * Keeps one shared record per city and rewrites its holder as server lists and single notices come
 * in. A move arrives as two notices: city 0 first, which copies the player's city to lastLeft and
 * empties it, then the new city's number, which is filled from that copy. The order therefore
 * matters, and an arrival whose name does not match lastLeft is refused.
 */
#include "game/model/CountryWarPointModel.h"

#include <algorithm>

#include "game/model/UserInfoModel.h"
#include "game/rules/Ini_Rules.h"

namespace game {
namespace {

CountryWarPointVo lastLeft;  // the city that somebody left last, as he held it

// A free city may still bear the name of somebody who governed it earlier, so one that is held counts first.
void leave(const std::string& npcName) {
    // While only free cities have matched, each overwrites lastLeft; the first held one stays
    // there.
    bool isHeld = false;
    for (const auto& [index, city] : CountryWarPointModel::cities()) {
        if (city->play_name != npcName) continue;
        if (!isHeld) lastLeft = *city;
        isHeld |= city->play_capture_bl;
        city->play_capture_bl = false;
        city->play_name.clear();
        city->play_country = 0;
    }
}

}  // namespace

const std::map<int, CityPtr>& CountryWarPointModel::cities() {
    // Built once, on first use. The map stays fixed afterwards, but the records behind its
    // pointers change.
    static const std::map<int, CityPtr> ALL = [] {
        std::map<int, CityPtr> made;
        for (const Rule_CountryWarPoint& rule : Ini_Rules::rule_countryWarPoint())
            made[rule.index] = std::make_shared<CountryWarPointVo>(rule.index, &rule);
        return made;
    }();
    return ALL;
}

CityPtr CountryWarPointModel::find(int city) {
    const auto found = cities().find(city);
    return found == cities().end() ? nullptr : found->second;
}

void CountryWarPointModel::standAt(int index) {
    myPoint = index;
    const CityPtr city = find(index);
    if (!city) return;
    city->play_name = UserInfoModel::strNickName;
    city->play_country = UserInfoModel::country;
}

void CountryWarPointModel::upCAPTURE_NPC(const Value& captueArr) {
    UserInfoModel::arrTimerNpc.clear();
    // Only the flag is reset, so a city missing from the new list keeps its last name and country.
    for (const auto& [index, city] : cities()) city->play_capture_bl = false;
    for (const Value& hold : captueArr.items()) {
        const CityPtr city = find(hold["halvexLevel"].integer());
        if (!city) continue;
        city->play_capture_bl = true;
        city->play_name = hold["nickname"].text();
        city->play_lv = hold["playLevel"].integer();
        city->play_bat = hold["battle"].integer();
        city->play_country = hold["country"].integer();
        city->play_stime = hold["stime"].integer();
        if (city->play_stime > 0) UserInfoModel::arrTimerNpc.push_back(city);
    }
}

bool CountryWarPointModel::capture_npc_notify(const std::string& npcName, int index) {
    if (index == 0) return leave(npcName), true;
    const CityPtr city = find(index);
    if (!city || lastLeft.play_name != npcName) return false;
    city->play_capture_bl = lastLeft.play_capture_bl;
    city->play_name = npcName;
    city->play_country = lastLeft.play_country;
    city->play_lv = lastLeft.play_lv;
    city->play_bat = lastLeft.play_bat;
    // The notice tells no time, so the city gets none and is not added to arrTimerNpc.
    city->play_stime = 0;
    return true;
}

std::vector<int> CountryWarPointModel::pathfinding(int begin, int end, int country) {
    return game::pathfinding(begin, end, [country](int index) {
        const CityPtr city = find(index);
        // A city held by country 2 is open to a player of 2 and closed to one of 1; a free city is
        // open to both, whatever country it still names.
        return !city->play_capture_bl || city->play_country == country;
    });
}

bool CountryWarPointModel::chackTask(int taskid) {
    return std::ranges::any_of(saveTask_arr.items(), [taskid](const Value& task) {
        return task["taskid"].integer() == taskid && task["isfinish"].integer() != 0;
    });
}

void CountryWarPointModel::restart() {
    myPoint = 0;
    lastLeft = {};
    saveTask_arr = {};
    UserInfoModel::arrTimerNpc.clear();
    // The record is reset in place, so whoever holds a CityPtr sees the emptied city; only number
    // and rule survive.
    for (const auto& [index, city] : cities()) *city = {.index = index, .rule = city->rule};
}

}  // namespace game
