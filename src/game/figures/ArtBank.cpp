#include "game/figures/ArtBank.h"

#include <algorithm>
#include <cmath>
#include <numeric>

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
        std::optional<Value> array = kit::amf3::read(rest);
        if (!array || !array->isList()) return {};
        arrays.push_back(std::move(*array));
    }
    return arrays.size() < std::size(ACTIONS) ? Value::List() : arrays;
}

ActionRecord recordOf(const Value& array, double pace) {
    ActionRecord record{.x = array[X].integer(),
                        .y = array[Y].integer(),
                        .gunX = -array[MUZZLE_X].integer(),
                        .gunY = array[MUZZLE_Y].integer(),
                        .takeEffect = array[LANDS].integer()};
    for (const Value& duration : array[DURATIONS].items())
        record.gaps.push_back(static_cast<int>(std::ceil(duration.real() / Global::MSPF * pace)));
    return record;
}

int sum(const std::vector<int>& gaps, int count) {
    const auto end = gaps.begin() + std::clamp(count, 0, static_cast<int>(gaps.size()));
    return std::accumulate(gaps.begin(), end, 0);
}

int whole(const std::vector<int>& gaps) {
    return std::accumulate(gaps.begin(), gaps.end(), 0);
}

void addAttack(std::vector<AttackEntry>& attacks, const ActionRecord& action) {
    if (action.gaps.size() < 2) return;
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
    for (const std::string_view strike : STRIKES) addAttack(attacks[0], figure.actions.find(strike)->second);
    addAttack(attacks[1], figure.actions.find(SHOT)->second);
    hurtFrames = 1 + whole(figure.actions.find(BEATEN)->second.gaps);
    return figure;
}

// Which pictures belong to a weapon or an effect: of the atlas of a skill, or (0) of the one with the status bars.
struct Sequence {
    std::initializer_list<int> ids;
    int skill;
    std::string_view prefix;
};
using Ids = BattleGlobal;
const Sequence SEQUENCES[] = {
    {{Ids::SKILL_EFFECT}, 0, "skill_"},
    {{Ids::BOSS_EFFECT}, 0, "hurt0_"},
    {{Ids::ADD_BLOOD}, 0, "addblood_"},
    {{Ids::ATTACK0, Ids::ATTACK2, Ids::ATTACK4, Ids::SKILL_ATTACK_21}, 0, "Bomb"},
    {{Ids::SKILL_ATTACK_5, Ids::SKILL_ATTACK_7, Ids::SKILL_ATTACK_8, Ids::SKILL_ATTACK_22}, 0, "Bomb_fire"},
    {{Ids::SKILL_EFFECT_6}, 806, "fire_circle_"},
    {{Ids::SKILL_EFFECT_7}, 807, "crit_"},
    {{Ids::SKILL_EFFECT_8}, 808, "16_"},
    {{Ids::SKILL_EFFECT_9, Ids::SKILL_ATTACK_9}, 809, "thuner_"},
    {{Ids::SKILL_EFFECT_10}, 810, "crack"},
    {{Ids::SKILL_EFFECT_17}, 817, "cir_"},
    {{Ids::SKILL_ATTACK_6}, 806, "6_"},
    {{Ids::SKILL_ATTACK_10}, 810, "11_"},
    {{Ids::SKILL_ATTACK_11}, 811, "15_"},
    {{Ids::SKILL_ATTACK_12}, 812, "7_"},
    {{Ids::SKILL_ATTACK_13}, 813, "13_"},
    {{Ids::SKILL_ATTACK_14}, 814, "17_"},
    {{Ids::SKILL_ATTACK_15}, 815, "14_"},
    {{Ids::SKILL_ATTACK_16}, 816, "20_"},
    {{Ids::SKILL_ATTACK_17}, 817, "22_"},
    {{Ids::SKILL_ATTACK_18}, 818, "19_"},
    {{Ids::SKILL_ATTACK_19}, 819, "18_"},
    {{Ids::SKILL_ATTACK_20}, 820, "20_"},
};

Sequence sequenceOf(int id) {
    const auto has = [id](const Sequence& one) { return std::ranges::find(one.ids, id) != one.ids.end(); };
    const auto* found = std::ranges::find_if(SEQUENCES, has);
    return found == std::end(SEQUENCES) ? Sequence{{}, id, "0_"} : *found;
}

}  // namespace

void ArtBank::setActData(std::string bytes, std::string_view key) {
    actBaseDic.insert_or_assign(std::string(key), std::move(bytes));
}

void ArtBank::start() {
    for (const auto& [key, bytes] : actBaseDic) {
        if (actDic.contains(key)) continue;
        if (const Value::List arrays = arraysOf(bytes); !arrays.empty())
            actDic.emplace(key, figureOf(arrays));
        else
            CClog(LogTag::ERROR, "ArtBank", "the animation file of {0} is damaged", key);
    }
}

const FigureActions* ArtBank::actData(std::string_view key) {
    const auto found = actDic.find(key);
    return found == actDic.end() ? nullptr : &found->second;
}

ArtBank::Pivots ArtBank::pivotUncompress(std::string_view bytes) {
    const Value::List arrays = arraysOf(bytes);
    Pivots pivots;
    for (std::size_t i = 0; i < std::min(arrays.size(), std::size(ACTIONS)); ++i)
        pivots.emplace(ACTIONS[i].key, Pivot{arrays[i][X].integer(), arrays[i][Y].integer()});
    return pivots;
}

std::string ArtBank::fileOf(std::string_view family, int figure) {
    return CCpath(std::string(family) + "/" + std::to_string(figure) + "/act.gifa", false);
}

std::string ArtBank::weaponAtlas(int id) {
    const int skill = sequenceOf(id).skill;
    return skill ? CCpath(AssetsConstant::SKILL, skill) : CCpath(AssetsConstant::STATUSBAR);
}

std::vector<kit::TexturePtr> ArtBank::weapon(int id) {
    return BattleArt::getTextures(sequenceOf(id).prefix, weaponAtlas(id));
}

}  // namespace game
