/*
 * Turns packed animation files into frame counts for battles and finds the pictures of weapons and
 * effects. setActData() only stores bytes; start() decodes them, and actData() answers from what
 * start() has made, so it gives null before that and for a damaged file. Both maps are shared by
 * all callers. pivotUncompress() reads the same format by itself and leaves them alone. weapon()
 * tries the shared table first and the skill's own atlas next.
 */
#include "game/figures/ArtBank.h"

#include <algorithm>
#include <cmath>
#include <numeric>

#include "game/assets/CCAssets.h"
#include "game/core/BattleGlobal.h"
#include "game/core/CClog.h"
#include "game/core/Global.h"
#include "game/figures/BattleArt.h"
#include "kit/base/Amf3.h"
#include "kit/base/Zlib.h"

namespace game {
namespace {

using kit::Value;

// In the order of the file, with the part of its drawn time that an action takes in a battle.
struct Action {
    std::string_view key;
    double pace = 1;
};
constexpr Action ACTIONS[] = {{"2_0_"},      {"3_0_"},      {"4_0_", 0.7}, {"5_0_", 0.7},
                              {"6_0_", 0.7}, {"7_0_", 1.2}, {"8_0_"},      {"9_0_", 0.7}};
constexpr std::string_view STRIKES[] = {"4_0_", "5_0_", "6_0_"}, SHOT = "9_0_", BEATEN = "7_0_";

enum Element { X = 1, Y = 2, DURATIONS = 6, MUZZLE_X = 7, MUZZLE_Y = 8, LANDS = 9 };

std::map<std::string, std::string, std::less<>> actBaseDic;
std::map<std::string, FigureActions, std::less<>> actDic;

// One array for each action; none when the file is damaged or cut short.
Value::List arraysOf(std::string_view file) {
    const std::optional<std::string> content = kit::unpacked(file);
    std::string_view rest = content ? std::string_view(*content) : std::string_view();
    Value::List arrays;
    while (!rest.empty()) {
        // read() moves rest past what it has taken, which ends the loop. One bad array voids the
        // whole file, since the actions are told apart by position alone.
        std::optional<Value> array = kit::amf3::read(rest);
        if (!array || !array->isList()) return {};
        arrays.push_back(std::move(*array));
    }
    // figureOf() takes one array per action without a check, so fewer will not do; surplus ones
    // are let through and stay unused.
    return arrays.size() < std::size(ACTIONS) ? Value::List() : arrays;
}

ActionRecord recordOf(const Value& array, double pace) {
    ActionRecord record{.x = array[X].integer(),
                        .y = array[Y].integer(),
                        .gunX = -array[MUZZLE_X].integer(),
                        .gunY = array[MUZZLE_Y].integer(),
                        .takeEffect = array[LANDS].integer()};
    // Rounding up gives any positive duration at least one frame: the time of three frames at a
    // pace of 0.7 is 2.1 and becomes 3.
    for (const Value& duration : array[DURATIONS].items())
        record.gaps.push_back(static_cast<int>(std::ceil(duration.real() / Global::MSPF * pace)));
    return record;
}

// A count beyond the list takes all of it and a negative one nothing: of {3, 2, 4} a count of 2
// gives 5.
int sum(const std::vector<int>& gaps, int count) {
    const auto end = gaps.begin() + std::clamp(count, 0, static_cast<int>(gaps.size()));
    return std::accumulate(gaps.begin(), end, 0);
}

int whole(const std::vector<int>& gaps) {
    return std::accumulate(gaps.begin(), gaps.end(), 0);
}

void addAttack(std::vector<AttackEntry>& attacks, const ActionRecord& action) {
    // With fewer than two gaps the action is not listed as an attack, so a figure may have fewer
    // attacks than there are strikes.
    if (action.gaps.size() < 2) return;
    // The effect is counted from 1: gaps of {3, 2, 4} that land after 2 give 9 frames and a
    // takeEffect of 6.
    attacks.push_back({.frames = whole(action.gaps),
                       .takeEffect = 1 + sum(action.gaps, action.takeEffect),
                       .gunX = action.gunX,
                       .gunY = action.gunY});
}

FigureActions figureOf(const Value::List& arrays) {
    FigureActions figure;
    for (std::size_t i = 0; i < std::size(ACTIONS); ++i)
        figure.actions.emplace(ACTIONS[i].key, recordOf(arrays[i], ACTIONS[i].pace));
    auto& [attacks, hurtFrames] = figure.framesData;
    // These lookups succeed because the loop above has stored every key of ACTIONS, damaged files
    // having been turned away before.
    for (const std::string_view strike : STRIKES) addAttack(attacks[0], figure.actions.find(strike)->second);
    addAttack(attacks[1], figure.actions.find(SHOT)->second);
    hurtFrames = 1 + whole(figure.actions.find(BEATEN)->second.gaps);
    return figure;
}

// Weapons and effects that any fight may show lie on the atlas with the status bars.
using Ids = BattleGlobal;
constexpr std::pair<int, std::string_view> SHARED[] = {
    {Ids::SKILL_EFFECT, "skill_"},
    {Ids::BOSS_EFFECT, "hurt0_"},
    {Ids::ADD_BLOOD, "addblood_"},
    {Ids::ATTACK0, "Bomb"},
    {Ids::ATTACK2, "Bomb"},
    {Ids::ATTACK4, "Bomb"},
    {Ids::SKILL_ATTACK_21, "Bomb"},
    {Ids::SKILL_ATTACK_5, "Bomb_fire"},
    {Ids::SKILL_ATTACK_7, "Bomb_fire"},
    {Ids::SKILL_ATTACK_8, "Bomb_fire"},
    {Ids::SKILL_ATTACK_22, "Bomb_fire"},
};

// All others lie on the atlas of their skill. What flies is named by a number there ("19_1"), and what is seen where it
// strikes by a word ("cir_1"); where only one of them is drawn, it stands for both.
std::vector<kit::TexturePtr> picturesOfSkill(int id) {
    // An effect shares the atlas of its attack: SKILL_EFFECT_7 less this distance is
    // SKILL_ATTACK_7.
    constexpr int EFFECTS_AFTER = Ids::SKILL_EFFECT_7 - Ids::SKILL_ATTACK_7;
    const bool flies = id < Ids::SKILL_EFFECT;
    const AtlasPtr atlas =
        CCAssets::instance().getAtlasCopy(CCpath(AssetsConstant::SKILL, flies ? id : id - EFFECTS_AFTER));
    const std::vector<std::string> names = atlas ? atlas->names() : std::vector<std::string>();
    // Digits sort before letters, so the first character tells a number from a word.
    const auto isMeant = [flies](const std::string& name) { return (name.front() <= '9') == flies; };
    auto first = std::ranges::find_if(names, isMeant);
    if (first == names.end()) first = names.begin();
    if (first == names.end()) return {};
    // "cir_1" is cut to "cir_", the part that the pictures of one series share.
    return atlas->textures(first->substr(0, first->rfind('_') + 1));
}

}  // namespace

void ArtBank::setActData(std::string bytes, std::string_view key) {
    actBaseDic.insert_or_assign(std::string(key), std::move(bytes));
}

// It can run again when more files have come in. A key already decoded is skipped, even if its
// bytes were replaced since, while a damaged one is tried again.
void ArtBank::start() {
    for (const auto& [key, bytes] : actBaseDic) {
        if (actDic.contains(key)) continue;
        if (const Value::List arrays = arraysOf(bytes); !arrays.empty())
            actDic.emplace(key, figureOf(arrays));
        else
            CClog(LogTag::ERROR, "ArtBank", "the animation file of {0} is damaged", key);
    }
}

// The pointer stays good: a std::map does not move its entries, and nothing here removes or
// replaces one.
const FigureActions* ArtBank::actData(std::string_view key) {
    const auto found = actDic.find(key);
    return found == actDic.end() ? nullptr : &found->second;
}

ArtBank::Pivots ArtBank::pivotUncompress(std::string_view bytes) {
    const Value::List arrays = arraysOf(bytes);
    Pivots pivots;
    // A damaged file yields no arrays, and so no pivots.
    for (std::size_t i = 0; i < std::min(arrays.size(), std::size(ACTIONS)); ++i)
        pivots.emplace(ACTIONS[i].key, Pivot{arrays[i][X].integer(), arrays[i][Y].integer()});
    return pivots;
}

std::string ArtBank::fileOf(std::string_view family, int figure) {
    return CCpath(std::string(family) + "/" + std::to_string(figure) + "/act.gifa", false);
}

std::vector<kit::TexturePtr> ArtBank::weapon(int id) {
    const auto* shared = std::ranges::find(SHARED, id, &std::pair<int, std::string_view>::first);
    return shared == std::end(SHARED) ? picturesOfSkill(id) : BattleArt::getTextures(shared->second);
}

}  // namespace game
