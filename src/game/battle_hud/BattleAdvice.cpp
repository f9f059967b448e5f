#include "game/battle_hud/BattleAdvice.h"

#include <span>

#include "game/core/AppFacade.h"
#include "game/core/MenuType.h"
#include "game/core/Notifications.h"
#include "game/model/BuildBuff.h"
#include "game/rules/Battles.h"
#include "game/rules/Language.h"
#include "game/rules/MathUtils.h"

namespace game {
namespace {

constexpr BattleAdvice RECRUIT = {9, CityBuilding::WINE_BAR}, RAISE_GENERALS = {3, BattleAdvice::COMMAND_ROOM},
                       SOLDIERS = {13, CityBuilding::UNIVERSITY}, FORGE = {7, CityBuilding::BLACKSMITH},
                       LEARN = {4, CityBuilding::SKILL_HALL}, RAISE_SKILLS = {11, BattleAdvice::COMMAND_ROOM},
                       SUMMON = {6, CityBuilding::PET_SHRINE}, RAISE_PETS = {12, BattleAdvice::COMMAND_ROOM},
                       INTENSIFY = {5, CityBuilding::FURNACE}, HORSES = {8, CityBuilding::STABLE},
                       RAISE_HORSES = {14, BattleAdvice::COMMAND_ROOM}, BUILD = {10, BattleAdvice::CITY};

struct Offer {
    int from;  // the level, or the stage, that he has passed
    BattleAdvice advice;
};

constexpr Offer LEVEL_OFFERS[] = {{0, RECRUIT},    {0, RECRUIT},    {1, RAISE_GENERALS}, {2, SOLDIERS},
                                  {4, FORGE},      {6, LEARN},      {7, RAISE_SKILLS},   {8, SUMMON},
                                  {9, RAISE_PETS}, {10, INTENSIFY}, {12, HORSES},        {13, RAISE_HORSES},
                                  {14, BUILD}};
constexpr Offer STAGE_OFFERS[] = {{0, RAISE_GENERALS}, {1, RECRUIT},      {2, SOLDIERS}, {7, LEARN},
                                  {9, FORGE},          {9, RAISE_SKILLS}, {10, SUMMON},  {10, RAISE_PETS},
                                  {12, INTENSIFY},     {14, BUILD},       {16, HORSES},  {16, RAISE_HORSES}};

std::vector<BattleAdvice> offered(std::span<const Offer> offers, int passed) {
    std::vector<BattleAdvice> advice;
    for (const Offer& offer : offers)
        if (offer.from == 0 || offer.from <= passed) advice.push_back(offer.advice);
    return advice;
}

}  // namespace

std::vector<BattleAdvice> BattleAdvice::ofLevels(int passed) {
    return offered(LEVEL_OFFERS, passed);
}

std::vector<BattleAdvice> BattleAdvice::ofStages(int passed) {
    return offered(STAGE_OFFERS, passed - NO_STAGE_PASSED);
}

BattleAdvice BattleAdvice::oneOf(const std::vector<BattleAdvice>& offered) {
    return offered[MathUtils::dice()() % offered.size()];
}

std::string BattleAdvice::words() const {
    return Language::msg("HalvexRoom_lostlbl" + std::to_string(text));
}

std::string BattleAdvice::button() const {
    return Language::msg("HalvexRoom_lostBtn_lbl" + std::to_string(text));
}

void BattleAdvice::follow() const {
    if (jump == COMMAND_ROOM) {
        for (const std::string_view scene : {MenuType::MAP, MenuType::COMMAND})
            sendNotification(notify::SCENES_COMMAND, scene);
        return;
    }
    sendNotification(notify::SCENES_COMMAND, MenuType::CITY);
    if (jump != CITY) sendNotification("CITYINSIDE_COMMAND", {{"nType", jump}});
}

}  // namespace game
