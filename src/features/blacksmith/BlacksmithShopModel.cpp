/*
 * Folds the equipment rules of one kind into recipes, one for each run of rules with the same
 * name, and works out the blacksmith's level at which a recipe opens.
 */
#include "features/blacksmith/BlacksmithShopModel.h"

#include <algorithm>

#include "game/model/StatKinds.h"
#include "game/model/UserInfoModel.h"
#include "game/rules/Ini_Rules.h"

namespace game {

// Each level of the blacksmith masters four points more. The simplest things everybody can make.
int BlacksmithShopItemVo::opensAt() const {
    constexpr int POINTS = 4;
    // Whole division: a weakest piece of 13 opens at 13 / 4 + 1 = 4, as do those of 12 to 15.
    return rule->nLevel == 1 ? 1 : from / POINTS + 1;
}

bool BlacksmithShopItemVo::islock() const {
    return UserInfoModel::blacksmithShopLv < opensAt();
}

std::vector<BlacksmithShopItemVo> BlacksmithShopModel::getData(int kind) {
    const StatKind* stat = statKind(kind);
    std::vector<BlacksmithShopItemVo> recipes;
    if (!stat) return recipes;
    for (const Rule_equip& rule : Ini_Rules::ruleEquipmentDict()) {  // by type
        if (rule.nKind != kind) continue;
        const std::string name = Ini_Rules::rulePropDict().nameOf(rule.nType);
        const int value = rule.*stat->ofNewPiece;
        // Only the last recipe is compared, so rules of one name must follow each other in the
        // dict. Pieces of 5, 6 and 7 make one recipe from 5 to 7, whose rule stays that of the
        // first.
        if (recipes.empty() || recipes.back().name != name)
            recipes.push_back({.rule = &rule, .name = name, .from = value});
        recipes.back().to = value;
    }
    // Stable, so recipes with equal nMerge keep the dict's order.
    std::stable_sort(recipes.begin(), recipes.end(),
                     [](const auto& one, const auto& other) { return one.rule->nMerge < other.rule->nMerge; });
    return recipes;
}

}  // namespace game
