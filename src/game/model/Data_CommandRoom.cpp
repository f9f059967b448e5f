#include "game/model/Data_CommandRoom.h"

#include <algorithm>

#include "game/core/AppFacade.h"
#include "game/core/Notifications.h"
#include "game/model/ARMModel.h"
#include "game/model/Companions.h"
#include "game/model/ConstantGlobal.h"
#include "game/model/EquipmentDictMode.h"
#include "game/model/SkillDictModel.h"
#include "game/model/UserInfoModel.h"
#include "game/net/Comm.h"
#include "game/rules/Ini_Rules.h"

namespace game {
namespace {

// Where a piece of each kind is worn, and which bonus it feeds.
struct Place {
    int GeneralData::*type;
    int GeneralData::*id;
    int GeneralData::*bonus;
};
constexpr Place WEAPON = {&GeneralData::nEquipWeapon, &GeneralData::weaponId, &GeneralData::EForceAdd};
constexpr Place PLACES[] = {
    WEAPON,
    WEAPON,
    {&GeneralData::nEquipHelmet, &GeneralData::helmetId, &GeneralData::EPowerAdd},
    {&GeneralData::nEquipArmor, &GeneralData::armorId, &GeneralData::EDefendAdd},
    {&GeneralData::nEquipShoes, &GeneralData::shoesId, &GeneralData::ESpeedAdd},
};

const Place* placeOf(int kind) {
    return kind >= 1 && kind <= 5 ? &PLACES[kind - 1] : nullptr;
}

// A weapon's extra force helps only those who fight its way.
void addExtra(GeneralData& general, const EquipmentData& piece, int sign) {
    const Place* place = placeOf(piece.extra_kind);
    const Rule_general_text* rule = Ini_Rules::ruleGeneralDict().find(general.nType);
    const bool isForce = place && place->bonus == &GeneralData::EForceAdd;
    if (place && (!isForce || (rule && rule->nAttackType == piece.extra_kind)))
        general.*place->bonus += sign * piece.extra_attr;
}

void setNextLevels(GeneralData& general) {
    const Rule_general_text* rule = Ini_Rules::ruleGeneralDict().find(general.nType);
    if (!rule) return;
    if (general.nLv != rule->nTopLv) general.nTotalExp = levelNeed(*rule, general.nLv).experience;
    if (general.flyLv != rule->nFlyTopLv) general.nTotalFlyExp = soaringNeed(*rule, general.flyLv, 0).strength;
}

// What a companion gives: to its general when it comes, nothing when it goes.
template <class Companion>
void applyCompanion(const Companion* companion, int leaving, std::array<int, 4> GeneralData::*bonus,
                    int GeneralData::*type, int GeneralData::*id, int ownId) {
    if (!companion) return;
    const GeneralPtr general = GeneralArrModel::getGeneralById(leaving > 0 ? leaving : companion->gid);
    if (!general) return;
    const bool comes = leaving <= 0;
    (*general).*bonus = comes ? std::array{companion->force, companion->defend, companion->power, companion->speed}
                              : std::array<int, 4>{};
    (*general).*type = comes ? companion->type : 0;
    (*general).*id = comes ? ownId : 0;
    Data_CommandRoom::dataUpAdd(general->nId);
}

GeneralPtr in(const std::vector<GeneralPtr>& generals, int id) {
    const auto found = std::find_if(generals.begin(), generals.end(), [&](const auto& g) { return g->nId == id; });
    return found == generals.end() ? nullptr : *found;
}

}  // namespace

void Data_CommandRoom::updateGenerals(const Value& generals) {
    UserInfoModel::fuGeneral = 0;
    std::vector<GeneralPtr> applied;
    for (const Value& record : generals.items()) {
        if (!Ini_Rules::ruleGeneralDict().find(record["type"].integer())) continue;  // no picture, no name, no rule
        applied.push_back(updateGeneral(record));
        dataUpAdd(applied.back()->nId);
    }
    updateEquipments(applied);
    updateSkills(applied);
    for (const auto& [id, horse] : HorseDictModel::all)
        if (horse.gid > 0) upDataGeneralProperty(id);
    for (const auto& [id, pet] : PetDictModel::all)
        if (pet.gid > 0) upDataGeneralPetProperty(id);
}

GeneralPtr Data_CommandRoom::updateGeneral(const Value& record) {
    GeneralPtr general = GeneralArrModel::getGeneralById(record["gid"].integer());
    const bool isNew = !general;
    if (isNew) general = std::make_shared<GeneralData>();
    const auto number = [&](const char* name) { return record[name].integer(); };
    general->nId = number("gid");
    general->nType = number("type");
    general->strName = record["name"].text();
    general->nLv = number("level"), general->flyLv = number("fly_level");
    general->nExp = general->lastExperience = number("experience"), general->flyExp = number("fly_experience");
    general->nstate = number("work");
    general->nForce = general->Force = number("force"), general->nDefend = general->Defend = number("defend");
    general->nPower = general->Power = number("power"), general->nSpeed = general->Speed = number("speed");
    general->flyForce = number("fly_force"), general->flyDefend = number("fly_defend");
    general->flyPower = number("fly_power"), general->flySpeed = number("fly_speed");
    general->skill_hole = number("skill_hole");
    general->armynums = general->oldArmNums = number("armnum");
    general->armyType = general->oldArmType = number("armtype");
    if (general->nstate == 0) ++UserInfoModel::fuGeneral;
    setNextLevels(*general);
    if (isNew) GeneralArrModel::pushGeneral(general);
    return general;
}

void Data_CommandRoom::newEmployee(const Value& recruit) {
    const int gid = recruit["gid"].integer(), status = recruit["status"].integer();
    updateGeneral(Value::object({{"gid", gid},
                                 {"type", recruit["gtype"]},
                                 {"name", recruit["strName"]},
                                 {"level", recruit["lv"]},
                                 {"work", status},
                                 {"force", recruit["nForce"]},
                                 {"defend", recruit["nDefend"]},
                                 {"power", recruit["nPower"]},
                                 {"speed", recruit["nSpeed"]},
                                 {"skill_hole", 2},
                                 {"armtype", 1}}));
    if (status > 0) {
        UserInfoModel::place(recruit["pos"].integer(), gid);
        UserInfoModel::generalQueue.push_back(gid);
    }
    const ArmVo* spearmen = ARMModel::getInstance().getArmInfoForIndex(0);
    if (spearmen->have_num > 0)
        Comm::instance().sendCommand(NET_COMM_GENERAL_ARM, gid, 1,
                                     std::min(spearmen->have_num, ConstantGlobal::ARMY_NUM));
}

void Data_CommandRoom::generalWork(int id) {
    if (const GeneralPtr general = GeneralArrModel::getGeneralById(id)) general->nstate = 1;
}

void Data_CommandRoom::generalFree(int id) {
    if (const GeneralPtr general = GeneralArrModel::getGeneralById(id)) general->nstate = 0;
}

void Data_CommandRoom::generalLastExperience(int id) {
    const GeneralPtr general = GeneralArrModel::getGeneralById(id);
    if (!general) return;
    setNextLevels(*general);
    const Rule_general* level = Ini_Rules::ruleGeneralExpDict().find(general->nLv);
    const Rule_general_text* rule = Ini_Rules::ruleGeneralDict().find(general->nType);
    if (level && rule) general->lastExperience = static_cast<int>(general->nExp - level->nExp * rule->fUpgrade);
}

void Data_CommandRoom::updateEquipments(const std::vector<GeneralPtr>& generals) {
    for (const auto& [id, piece] : EquipmentDictMode::dictEquipment)
        if (piece.gid > -1 && in(generals, piece.gid)) genTieUpEquipment(piece.gid, id);
}

void Data_CommandRoom::updateSkills(const std::vector<GeneralPtr>& generals) {
    for (const auto& [id, skill] : SkillDictModel::dictSkill) {
        const GeneralPtr general = skill.gId > -1 ? in(generals, skill.gId) : nullptr;
        const bool hasSlot = skill.skillPos >= 0 && skill.skillPos < 4;
        if (general && hasSlot) general->arrSkill[skill.skillPos] = id;
    }
}

void Data_CommandRoom::genTieUpEquipment(int gid, int equip) {
    const GeneralPtr general = GeneralArrModel::getGeneralById(gid);
    const EquipmentData* piece = EquipmentDictMode::find(equip);
    const Place* place = piece ? placeOf(piece->nKind) : nullptr;
    if (!general || !place) return;
    if ((*general).*place->type == -1) {
        (*general).*place->type = piece->typeId;
        (*general).*place->id = equip;
        (*general).*place->bonus += piece->mainValue();
    }
    addExtra(*general, *piece, +1);
    dataUpAdd(gid);
}

void Data_CommandRoom::equipTieOffResult(int gid, int equip) {
    const GeneralPtr general = GeneralArrModel::getGeneralById(gid);
    const EquipmentData* piece = EquipmentDictMode::find(equip);
    const Place* place = piece ? placeOf(piece->nKind) : nullptr;
    if (general && place) {
        const bool isWeapon = place->id == &GeneralData::weaponId;
        if (!isWeapon || general->weaponId == equip) {
            (*general).*place->type = -1;
            (*general).*place->id = 0;
            (*general).*place->bonus -= piece->mainValue();
        }
        addExtra(*general, *piece, -1);
    }
    dataUpAdd(gid);
}

// Counts all that he wears anew: what one piece gave before is no longer known.
void Data_CommandRoom::equipAdd(int gid, int) {
    const GeneralPtr general = GeneralArrModel::getGeneralById(gid);
    if (!general) return;
    general->EForceAdd = general->EPowerAdd = general->EDefendAdd = general->ESpeedAdd = 0;
    for (const int id : {general->weaponId, general->helmetId, general->armorId, general->shoesId}) {
        const EquipmentData* piece = id ? EquipmentDictMode::find(id) : nullptr;
        if (!piece) continue;
        if (const Place* place = placeOf(piece->nKind)) (*general).*place->bonus += piece->mainValue();
        addExtra(*general, *piece, +1);
    }
    dataUpAdd(gid);
}

void Data_CommandRoom::upDataGeneralProperty(int horseid, int gid) {
    applyCompanion(HorseDictModel::find(horseid), gid, &GeneralData::horseAddProperty, &GeneralData::horse_type_id,
                   &GeneralData::horse_id, horseid);
}

void Data_CommandRoom::upDataGeneralPetProperty(int petid, int gid) {
    applyCompanion(PetDictModel::find(petid), gid, &GeneralData::petAddProperty, &GeneralData::pet_type_id,
                   &GeneralData::pet_id, petid);
}

void Data_CommandRoom::skillTakeoffResult(int gid, int skillid) {
    const GeneralPtr general = GeneralArrModel::getGeneralById(gid);
    SkillData* skill = SkillDictModel::find(skillid);
    if (!general || !skill) return;
    skill->gId = -1;
    std::replace(general->arrSkill.begin(), general->arrSkill.end(), skillid, 0);
}

void Data_CommandRoom::dataUpAdd(int gid) {
    if (const GeneralPtr general = gid > 0 ? GeneralArrModel::getGeneralById(gid) : nullptr) general->sumUp();
    for (const std::string_view dialog : {"GeneralDialog", "EmbattleDialog"})
        sendNotification(notify::UPDATE_DIALOG, {}, dialog);
    sendNotification(notify::REFRESH_COMBAT_NUM);
}

}  // namespace game
