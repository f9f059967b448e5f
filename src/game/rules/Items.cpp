/*
 * Looks up shop prices, grades equipment by its value and works out what a merge adds; the grade
 * also picks the colour.
 */
#include "game/rules/Items.h"

#include <array>

#include "game/rules/Ini_Rules.h"

namespace game {
namespace {

constexpr std::array COLOURS = {"#FFFFFF", "#fcfe04", "#fa9b04", "#539cfb", "#0b4ba3", "#04fe04",
                                "#046d04", "#fc5254", "#ad0000", "#fc42fc", "#9e009e"};

}  // namespace

int ingotsFor(int item) {
    const Rule_prop* rule = Ini_Rules::rulePropDict().find(item);
    return rule ? rule->nMoney : 0;
}

int equipmentGrade(int value) {
    const auto& grades = Ini_Rules::ruleEquipLevelDict().rows();
    // The first grade whose highest value isn't exceeded wins, so rows must rise by nAttr; a value
    // above them all gets the last grade.
    for (const Rule_equip_level& grade : grades)
        if (value <= grade.nAttr) return grade.nLevel;
    return grades.back().nLevel;
}

std::string_view equipmentColour(int value) {
    return COLOURS[equipmentGrade(value) - 1];
}

int mergeGain(int kept, int merged, int cap) {
    // Kept 55 and merged 40 give 5.5 + 12, cut to 17, or the cap if that is less.
    return std::min(static_cast<int>(0.1 * kept + 0.3 * merged), cap);
}

}  // namespace game
