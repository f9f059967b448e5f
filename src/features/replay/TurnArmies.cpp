/*
 * Turns the units of a replay into what the status bar and the figures on the field need. For the
 * player's own side, generalOf() finds the general by his place in the formation, and his id then
 * leads to level, skills and pet. figuresOf() gathers the keys of all figures in some fights, and
 * figureOf() describes a single one; both build keys with keyOf(), so they have to agree.
 */
#include "features/replay/TurnArmies.h"

#include <algorithm>
#include <set>

#include "game/model/Companions.h"
#include "game/model/SkillDictModel.h"
#include "game/model/UserInfoModel.h"
#include "game/rules/Generals.h"

namespace game {
namespace {

// Six kinds of horses share a picture.
int horsePicture(int type) {
    // Divides rounding up: types 1 to 6 give 1, 7 gives 2, 30 gives 5. The clamp keeps 0 and types
    // above 30 within the pictures.
    constexpr int PICTURES = 5, KINDS = 6;
    return std::clamp((type + KINDS - 1) / KINDS, 1, PICTURES);
}

// A negative horse means on foot.
std::string keyOf(int horse, int picture) {
    return (horse < 0 ? "sol_" : "genKnight_") + std::to_string(picture);
}

}  // namespace

int TurnArmies::generalOf(const TurnUnit& unit) {
    const auto& places = UserInfoModel::generalFormation;
    // A negative pos becomes a huge number here and so fails the range check like any place beyond
    // the end.
    const auto place = static_cast<std::size_t>(unit.pos);
    const GeneralPtr general = place < places.size() ? GeneralArrModel::getGeneralById(places[place]) : nullptr;
    const bool isHe = general && general->nType == unit.type;  // the formation may have changed since
    // 0 stands for no such general; leader() then falls back on the player's level.
    return isHe ? general->nId : 0;
}

TurnStatusBar::Leader TurnArmies::leader(const TurnUnit& unit, int id, int playersLevel) {
    const GeneralPtr general = GeneralArrModel::getGeneralById(id);
    return {.head = headOf(unit.type), .level = general ? general->nLv : playersLevel};
}

// Skills that are unknown, have no type or are ATTACK0 are left out. The pet's skill comes last.
std::vector<TurnStatusBar::Skill> TurnArmies::getGeneralSkillData(int id) {
    std::vector<TurnStatusBar::Skill> skills;
    const GeneralPtr general = GeneralArrModel::getGeneralById(id);
    if (!general) return skills;
    for (const int skill : general->arrSkill)
        if (const SkillData* known = SkillDictModel::find(skill);
            known && known->skillType && known->skillType != BattleGlobal::ATTACK0)
            skills.push_back({known->skillType, known->skillLv});
    if (const PetData* pet = PetDictModel::getEquipPetInfo(id); pet && pet->type)
        skills.push_back({pet->type, pet->level});
    return skills;
}

// own is the player's side, 0 for left and 1 for right. If it is negative, both leaders are
// strangers and the army has neither skills nor generals.
TurnStatusBar::Army TurnArmies::armyOf(const TurnReplay& replay, int own, bool isReport) {
    const auto& sides = replay.fight().sides;
    const auto stranger = [&](int side) {
        return TurnStatusBar::Leader{.head = std::max(sides[side].pic, 1), .level = sides[side].level};
    };
    TurnStatusBar::Army army{.left = stranger(0),
                             .right = stranger(1),
                             .sumHp1 = replay.world().sum[0],
                             .sumHp2 = replay.world().sum[1],
                             .isMyGenJoin = own >= 0,
                             .isReport = isReport};
    if (own < 0) return army;
    const std::vector<TurnUnit>& units = sides[own].units;
    // The first unit is the leader, so the player's side must have at least one.
    const int first = generalOf(units.front());
    (own == 0 ? army.left : army.right) = leader(units.front(), first, sides[own].level);
    army.isRight = own == 1;
    army.skills = getGeneralSkillData(first);
    // Runs backwards over places 4 to 1, or fewer if there are fewer units; place 0 is the leader,
    // shown already. Units whose armnum is 0 are skipped.
    for (std::size_t i = std::min<std::size_t>(units.size(), 5); i-- > 1;)
        if (units[i].armnum) army.generals.push_back({headOf(units[i].type), units[i].name});
    return army;
}

std::vector<std::string> TurnArmies::figuresOf(const std::vector<TurnFight>& fights) {
    std::set<std::string> keys;
    for (const TurnFight& fight : fights)
        for (const TurnSide& side : fight.sides)
            for (const TurnUnit& unit : side.units)
                for (const EntityFormationSoldier::Model& model : TurnFormationDemiurge::modelsOf(unit)) {
                    // The set keeps each key once, however many soldiers share a figure. Riders
                    // need a second key for the horse.
                    keys.insert(keyOf(model.HorseType, model.Type));
                    if (model.HorseType >= 0) keys.insert("genHorse_" + std::to_string(horsePicture(model.HorseType)));
                }
    return {keys.begin(), keys.end()};
}

// Pictures of horses start at 1, which leaves 0 free for those on foot.
Figure TurnArmies::figureOf(const EntityFormationSoldier& unit, bool isEnemy) {
    return {.key = keyOf(unit.HorseType, unit.mode),
            .horse = unit.HorseType < 0 ? 0 : horsePicture(unit.HorseType),
            .isEnemy = isEnemy,
            .hasRing = true,
            .name = unit.isGeneral() ? unit.name : ""};
}

}  // namespace game
