/*
 * Turns rule-table rows and a few plain numbers into what battles and campaigns need. Some
 * functions are arithmetic alone; the others look a level up by its number, or cut the flat list
 * of stages into campaigns by position.
 */
#include "game/rules/Battles.h"

#include "game/rules/Ini_Rules.h"

namespace game {
namespace {

constexpr int STAGES_A_CAMPAIGN = 6, CAMPAIGNS = 12;

}  // namespace

double battleValue(int start, int own, int bonusPercent) {
    // Start 100, own 50 and bonus 20 give 100 * (1 + 0.5 * 1.2) = 160.
    return start * (1 + own * 0.01 * (1 + bonusPercent * 0.01));
}

std::array<int, 3> groupSizes(int soldiers) {
    const int size = soldiers / 3, rest = soldiers % 3;
    // 11 soldiers make groups of 4, 4 and 3.
    return {size + (rest > 0), size + (rest > 1), size};
}

int wavePhases(int seconds) {
    return seconds < 60 ? 4 : seconds < 120 ? 8 : 12;
}

int enemyChance(int percent, int mode) {
    static constexpr double FACTORS[] = {1, 1.1, 1.3, 1.4};
    return static_cast<int>(percent * FACTORS[std::clamp(mode, 0, 3)]);
}

Enemy enemyOf(int level) {
    const Rule_level* rule = Ini_Rules::ruleNpcTextDict().find(level);
    if (!rule) rule = Ini_Rules::ruleRoundNpcTextDic().find(level);
    return rule ? Enemy{.general = rule->nGen, .captivePercent = rule->nCaptive, .level = rule->nGenLevel} : Enemy();
}

std::span<const Rule_round_npc> campaignStages(int campaign) {
    if (campaign < 1 || campaign > CAMPAIGNS) return {};
    // Campaign 2 is the six rows from index 6, so the table must hold all 72 stages in order.
    return std::span(Ini_Rules::ruleRoundNpcTextVec()).subspan((campaign - 1) * STAGES_A_CAMPAIGN, STAGES_A_CAMPAIGN);
}

std::string campaignName(int campaign) {
    const auto stages = campaignStages(campaign);
    return stages.empty() ? "" : stages.front().strKindName;
}

bool isStageOpen(int stage, int lastPassed) {
    return stage <= lastPassed + 1;
}

int campaignsOpen(int lastPassed) {
    const Rule_round_npc* next = Ini_Rules::ruleRoundNpcTextDic().find(lastPassed + 1);
    // After the last stage there is no next row, and all campaigns are open.
    return next ? next->nKind : CAMPAIGNS;
}

}  // namespace game
