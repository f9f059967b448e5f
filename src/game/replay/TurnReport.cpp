/*
 * Reads the server's nested values into one form of report. turnBegin and turnRound take a battle
 * piece by piece while it is fought, turnReport takes a finished one whole; they name their fields
 * differently, so liveAction and storedAction each sort out the kind of attack and then share
 * actionOf, addHit and addHits. Fights in which a side has nobody and actions without a hit are
 * dropped on the way, so whoever gets a report finds at least one fight with units on both sides.
 */
#include "game/replay/TurnReport.h"

#include <algorithm>
#include <cstdlib>

#include "game/rules/Ini_Rules.h"

namespace game {
namespace {

using kit::Value;

constexpr int MOST = 100'000'000;  // of a life or a blow, so that sums stay sums

// Below zero becomes 0, and 250,000,000 becomes 100,000,000. An int can hold the sum of 21 such
// amounts.
int amount(const Value& value) {
    return std::clamp(value.integer(), 0, MOST);
}

// Keys of maps are texts.
int number(const std::string& key) {
    return std::atoi(key.c_str());
}

TurnUnit unitOf(const Value& record) {
    return {.pos = record["pos"].integer(),
            .name = record["name"].text(),
            .type = record["type"].integer(),
            .armtype = record["armtype"].integer(),
            .armnum = record["armnum"].integer(),
            .life = amount(record["life"]),
            .horsetype = record["horsetype"].integer(),
            .isarm = record["isarm"].integer() == 1};
}

// The records stand in a list, or in a map by their positions.
std::vector<TurnUnit> unitsOf(const Value& records) {
    std::vector<TurnUnit> units;
    for (const Value& record : records.items()) units.push_back(unitOf(record));
    for (const auto& [pos, record] : records.fields()) {
        units.push_back(unitOf(record));
        // The key counts, whatever position the record itself names.
        units.back().pos = number(pos);
    }
    // Keys are texts, and as a text "10" comes before "2". The order matters because the first
    // three units start on the field; equal positions stay as they were told.
    std::ranges::stable_sort(units, {}, &TurnUnit::pos);
    return units;
}

bool isFought(const TurnFight& fight) {
    return std::ranges::none_of(fight.sides, [](const TurnSide& side) { return side.units.empty(); });
}

// Hits are added only here, so defPos and damage keep the same length and belong together by
// index.
void addHit(TurnAction& action, int pos, const Value& damage) {
    action.defPos.push_back(pos);
    action.damage.push_back(amount(damage));
}

void addHits(TurnAction& action, const Value& records) {
    for (const Value& hit : records.items()) addHit(action, hit["pos"].integer(), hit["damage"]);
    for (const auto& [pos, damage] : records.fields()) addHit(action, number(pos), damage);
}

TurnAction actionOf(const Value& told) {
    return {.attSide = told["attack_kind"].integer() == 0 ? 0 : 1,
            .attPos = told["attack_pos"].integer(),
            .attHp = amount(told["attack_life"]),
            .defHp = amount(told["defend_life"])};
}

// The first list that isn't empty decides: plain blows, all at defend_pos and with attType left at
// 0, then a skill, else a pet.
TurnAction liveAction(const Value& told) {
    TurnAction action = actionOf(told);
    if (told["normalArr"].size()) {
        for (const Value& hit : told["normalArr"].items()) addHit(action, told["defend_pos"].integer(), hit["damage"]);
    } else if (told["countArr"].size()) {
        action.attType = told["skill_type"].integer();
        // The groups run together into one list: position 1 for 50 and 2 for 30, then 1 again for
        // 20, make three hits, so a position can occur more than once.
        for (const Value& group : told["countArr"].items()) addHits(action, group["skillNum"]);
    } else {
        action.attType = told["pet_type"].integer();
        addHits(action, told["petGenArr"]);
    }
    return action;
}

// Here a type other than 0 decides, and a pet goes before a skill. With neither, attType stays 0
// and each damage strikes defend_pos.
TurnAction storedAction(const Value& told) {
    TurnAction action = actionOf(told);
    const Value &pets = told["pets"], &skills = told["skills"];
    if (pets["type"].integer()) {
        action.attType = pets["type"].integer();
        addHits(action, pets["damage"]);
    } else if (skills["type"].integer()) {
        action.attType = skills["type"].integer();
        const Value::List& groups = skills["damage"].items();
        // The told count can't lead past the end: 3 with two groups reads two, 2 with five groups
        // reads the first two, and a negative one reads none.
        const std::size_t count = std::min<std::size_t>(std::max(skills["count"].integer(), 0), groups.size());
        for (std::size_t i = 0; i < count; ++i) addHits(action, groups[i]);
        // Without a list of groups, the hits may stand directly in damage, as a map by positions.
        if (groups.empty()) addHits(action, skills["damage"]);
    } else {
        for (const Value& damage : told["damage"].items()) addHit(action, told["defend_pos"].integer(), damage);
    }
    return action;
}

// Whoever hits nobody has done nothing.
void keep(std::vector<TurnAction>& actions, TurnAction action) {
    if (!action.defPos.empty()) actions.push_back(std::move(action));
}

TurnFight storedFight(const Value& told) {
    TurnFight fight;
    fight.sides[0] = {told["attack_name"].text(), told["attack_pic"].integer(), 0, unitsOf(told["attack_formation"])};
    fight.sides[1] = {told["defend_name"].text(), told["defend_pic"].integer(), 0, unitsOf(told["defend_formation"])};
    const Value& phases = told["war_process"];
    // Counts up from "1" and stops at the first gap, so with phases 1, 2 and 4 the last isn't
    // read. Counting also puts "10" after "9".
    for (int phase = 1; phases.has(std::to_string(phase)); ++phase)
        for (const Value& action : phases[std::to_string(phase)].items()) keep(fight.actions, storedAction(action));
    return fight;
}

// Each player's level stands beside his name; a level by itself is the defender's.
void addLevels(TurnReport& report, const Value& info) {
    // A player is a list of name and level, matched with the names of the first fight, so there
    // has to be one. With ["A", 30] and a level of 12, the attacker gets 30 even if his name is
    // not A, because first steps in, and the defender gets 12.
    int first = 0;
    std::array<int, 2> levels{};
    for (const auto& [id, player] : info.fields()) {
        if (!player.isList()) continue;
        const int level = player[1].integer();
        if (!first) first = level;
        for (int side = 0; side < 2; ++side)
            if (!levels[side] && player[0].text() == report.fights.front().sides[side].name) levels[side] = level;
    }
    if (info.has("level")) levels = {levels[0] ? levels[0] : first, info["level"].integer()};
    for (TurnFight& fight : report.fights)
        for (int side = 0; side < 2; ++side) fight.sides[side].level = levels[side];
}

// Two outer levels of keys say nothing to the player.
template <class Visit>
void inside(const Value& goods, Visit visit) {
    for (const auto& [outer, inner] : goods.fields())
        for (const auto& [key, value] : inner.fields()) visit(value);
}

}  // namespace

std::optional<TurnReport> turnBegin(const Value& begin) {
    TurnReport report{.kind = begin["kind"].integer(), .isOnLine = true};
    TurnFight& fight = report.fights.emplace_back();
    int level = begin["defLevel"].integer();
    if (report.kind == TurnReport::TEAM) {  // it names the stage
        report.stage = level;
        const Rule_round_npc* stage = Ini_Rules::ruleRoundNpcTextDic().find(level);
        // For a team, defLevel was the stage, so the defender's level comes from the stage's rule,
        // or is 0 if there is none.
        level = stage ? stage->nGenLevel : 0;
    }
    fight.sides[0] = {begin["atkNickname"].text(), begin["atkPic"].integer(), begin["atkLevel"].integer(),
                      unitsOf(begin["atkGenArr"])};
    fight.sides[1] = {begin["defNickname"].text(), begin["defPic"].integer(), level, unitsOf(begin["defGenArr"])};
    if (!isFought(fight)) return {};
    return report;
}

std::vector<TurnAction> turnRound(const Value& round) {
    std::vector<TurnAction> actions;
    for (const Value& action : round["arr"].items()) keep(actions, liveAction(action));
    return actions;
}

std::optional<TurnReport> turnReport(const Value& told) {
    const Value& end = told["war_result"];
    TurnReport report{.kind = end["type"].integer(), .result = end["result"].integer()};
    for (const Value& fight : told["war_seq"].items()) {
        report.fights.push_back(storedFight(fight));
        if (!isFought(report.fights.back())) report.fights.pop_back();
    }
    // Has to come before addLevels, which reads the first fight.
    if (report.fights.empty()) return {};
    addLevels(report, told["info"]);
    inside(end["prop"], [&](const Value& items) {
        for (const auto& [type, count] : items.fields()) {
            const int ptype = number(type);
            // Only silver, type 0, keeps its count: 500 of type 0 and 4 of type 31 become {0, 500}
            // and {31, 1}.
            report.lost.push_back({ptype, ptype == 0 ? amount(count) : 1});
        }
    });
    inside(end["resource"], [&](const Value& silver) { report.gained.push_back(amount(silver)); });
    return report;
}

}  // namespace game
