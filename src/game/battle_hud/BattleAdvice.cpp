#include "game/battle_hud/BattleAdvice.h"

#include <algorithm>

#include "game/core/AppFacade.h"
#include "game/core/MenuType.h"
#include "game/core/Notifications.h"
#include "game/model/BuildBuff.h"
#include "game/rules/Battles.h"
#include "game/rules/Language.h"
#include "game/rules/MathUtils.h"

namespace game {
namespace {

// From which level, and which stage, that the player has passed it is offered.
struct Offer {
    BattleAdvice advice;
    int level, stage;
};
constexpr int COMMAND_ROOM = BattleAdvice::COMMAND_ROOM, NEVER = 99;
constexpr Offer OFFERS[] = {{{9, CityBuilding::WINE_BAR}, 0, 1},      // recruit
                            {{9, CityBuilding::WINE_BAR}, 0, NEVER},  // … above all who fights at levels
                            {{3, COMMAND_ROOM}, 1, 0},                // raise generals
                            {{13, CityBuilding::UNIVERSITY}, 2, 2},   // train soldiers
                            {{7, CityBuilding::BLACKSMITH}, 4, 9},    // forge
                            {{4, CityBuilding::SKILL_HALL}, 6, 7},    // learn skills
                            {{11, COMMAND_ROOM}, 7, 9},               // … and raise them
                            {{6, CityBuilding::PET_SHRINE}, 8, 10},   // summon pets
                            {{12, COMMAND_ROOM}, 9, 10},              // … and raise them
                            {{5, CityBuilding::FURNACE}, 10, 12},     // intensify equipment
                            {{8, CityBuilding::STABLE}, 12, 16},      // get horses
                            {{14, COMMAND_ROOM}, 13, 16},             // … and raise them
                            {{10, BattleAdvice::CITY}, 14, 14}};      // build

std::vector<BattleAdvice> offered(int Offer::*from, int passed) {
    std::vector<Offer> offers(std::begin(OFFERS), std::end(OFFERS));
    std::ranges::stable_sort(offers, {}, from);  // as they come to the player
    std::vector<BattleAdvice> advice;
    for (const Offer& offer : offers)
        if (offer.*from <= std::max(passed, 0)) advice.push_back(offer.advice);
    return advice;
}

}  // namespace

std::vector<BattleAdvice> BattleAdvice::ofLevels(int passed) {
    return offered(&Offer::level, passed);
}

std::vector<BattleAdvice> BattleAdvice::ofStages(int passed) {
    return offered(&Offer::stage, passed - NO_STAGE_PASSED);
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
