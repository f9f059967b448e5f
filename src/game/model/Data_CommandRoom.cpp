/*
 * Counts a general anew from nothing whenever something of his changes, instead of adding and
 * subtracting bonuses. The new owner is first written into the piece or skill, then recompute
 * searches the collections for the general's number and finishes with sumUp. Server records and
 * recruits both pass through updateGeneral, which fills the general before he is counted.
 */
#include "game/model/Data_CommandRoom.h"

#include <algorithm>
#include <utility>

#include "game/core/AppFacade.h"
#include "game/core/Notifications.h"
#include "game/model/ARMModel.h"
#include "game/model/Companions.h"
#include "game/model/ConstantGlobal.h"
#include "game/model/EquipmentDictMode.h"
#include "game/model/SkillDictModel.h"
#include "game/model/StatKinds.h"
#include "game/model/UserInfoModel.h"
#include "game/net/Comm.h"
#include "game/rules/Ini_Rules.h"
#include "game/rules/MathUtils.h"

namespace game {
namespace {

// A weapon's extra force helps only those who fight its way.
void addExtra(GeneralData& general, const EquipmentData& piece) {
    const StatKind* kind = statKind(piece.extra_kind);
    if (!kind) return;
    const bool isForce = kind->ofPiece == &EquipmentData::attack;
    // An extra that feeds attack counts only if its kind equals his nAttackType: kind 2 on a
    // general of attack type 1 adds nothing. Extras for other values skip this test.
    if (!isForce || general.rule().nAttackType == piece.extra_kind)
        MathUtils::raise(general.*kind->worn, piece.extra_attr);
}

// Of two pieces of one kind he wears the first.
void wear(GeneralData& general, const EquipmentData& piece) {
    const StatKind* kind = statKind(piece.nKind);
    // A slotId other than 0 marks the slot as taken. The second piece then adds neither its value
    // nor its extra.
    if (!kind || general.*kind->slotId) return;
    general.*kind->slotType = piece.typeId;
    general.*kind->slotId = piece.nId;
    MathUtils::raise(general.*kind->worn, piece.*kind->ofPiece);
    addExtra(general, piece);
}

void changeHands(int& owner, int gid) {
    // The owner is rewritten first because recompute reads it. Then both sides are counted, since
    // one loses what the other gains; an id without a general is passed over.
    const int before = std::exchange(owner, gid);
    for (const int id : {before, gid})
        if (const GeneralPtr general = GeneralArrModel::getGeneralById(id)) Data_CommandRoom::recompute(*general);
}

void redraw() {
    for (const std::string_view dialog : {"GeneralDialog", "EmbattleDialog"})
        sendNotification(notify::UPDATE_DIALOG, {}, dialog);
    sendNotification(notify::REFRESH_COMBAT_NUM);
}

}  // namespace

void Data_CommandRoom::recompute(GeneralData& general) {
    for (const GeneralStat& stat : GENERAL_STATS) {
        // Everything is emptied before the search: worn is added to piece by piece, so a leftover
        // would count twice, and a leftover slotId would make wear refuse the piece.
        general.*stat.slotType = -1;
        general.*stat.slotId = general.*stat.worn = 0;
    }
    for (const auto& [id, piece] : EquipmentDictMode::dictEquipment)
        if (piece.gid == general.nId) wear(general, piece);

    general.arrSkill = {};
    // The range test guards the index into arrSkill; a skill of his with another position stays
    // his but fills no slot.
    for (const auto& [id, skill] : SkillDictModel::dictSkill)
        if (skill.gId == general.nId && skill.skillPos >= 0 && skill.skillPos < 4)
            general.arrSkill[skill.skillPos] = id;

    const HorseData horse = HorseDictModel::ledBy(general.nId);
    general.horseAddProperty = {horse.force, horse.defend, horse.power, horse.speed};
    general.horse_type_id = horse.type, general.horse_id = horse.horseid;
    const PetData pet = PetDictModel::ledBy(general.nId);
    general.petAddProperty = {pet.force, pet.defend, pet.power, pet.speed};
    general.pet_type_id = pet.type, general.pet_id = pet.petid;
    general.sumUp();
}

void Data_CommandRoom::recomputeAll() {
    for (const GeneralPtr& general : GeneralArrModel::arrGenerals) recompute(*general);
    redraw();
}

void Data_CommandRoom::dataUpAdd(int gid) {
    if (const GeneralPtr general = GeneralArrModel::getGeneralById(gid)) recompute(*general);
    redraw();
}

void Data_CommandRoom::updateGenerals(const Value& generals) {
    for (const Value& record : generals.items())
        if (Ini_Rules::ruleGeneralDict().find(record["type"].integer())) updateGeneral(record);  // else he has no rule
    recomputeAll();
    const auto& roster = GeneralArrModel::arrGenerals;
    // The roster's order decides, not that of CAPTAINS: with types 12, 289, 294 in the roster, 289
    // becomes the captain although 294 is listed first.
    const auto captain = std::ranges::find_first_of(roster, ConstantGlobal::CAPTAINS, {}, &GeneralData::nType);
    UserInfoModel::genCaptain = captain == roster.end() ? 0 : (*captain)->nId;
}

GeneralPtr Data_CommandRoom::updateGeneral(const Value& record) {
    GeneralPtr general = GeneralArrModel::getGeneralById(record["gid"].integer());
    const bool isNew = !general;
    if (isNew) general = std::make_shared<GeneralData>();
    *general = {};
    // A known general is emptied and refilled in the same object, so pointers to him stay good,
    // and a field that the record omits falls back to its default.
    kit::fromValue(record, *general);
    general->lastExperience = general->nExp;
    // loseGeneral gives soldiers back by these two copies.
    general->oldArmNums = general->armynums, general->oldArmType = general->armyType;
    setNextLevels(*general);
    recompute(*general);
    // He joins the roster only when fully counted.
    if (isNew) GeneralArrModel::pushGeneral(general);
    return general;
}

const Rule_general_text* Data_CommandRoom::newEmployee(const Value& recruit) {
    const int gid = recruit["gid"].integer(), type = recruit["gtype"].integer();
    // A level below 1 is taken as 1.
    const int level = std::max(recruit["glevel"].integer(), 1);
    const Rule_general_text* rule = Ini_Rules::ruleGeneralDict().find(type);
    if (!rule) return nullptr;
    const Stats stats = statsAt(*rule, level);
    // Shaped like a record of the server's list, so that a recruit is filled and counted the same
    // way; his four values come from his rule and level.
    const GeneralPtr general = updateGeneral({{"gid", gid},
                                              {"type", type},
                                              {"name", rule->strName},
                                              {"level", level},
                                              {"force", stats.force},
                                              {"defend", stats.defend},
                                              {"power", stats.power},
                                              {"speed", stats.speed},
                                              {"skill_hole", 2},
                                              {"armtype", 1}});
    if (recruit["status"].integer() > 0) UserInfoModel::place(recruit["pos"].integer(), gid);
    if (general->nstate() > 0) UserInfoModel::generalQueue.push_back(gid);
    for (int slot = 0; const Value& skill : recruit["arr"].items()) {
        // The skill must be in the dictionary before it is put on, as skillTakeonResult does
        // nothing for an unknown id. Slots follow the order of the list from 0; a fifth skill
        // would get 4, which recompute leaves out.
        SkillDictModel::addSkill(skill["skillid"].integer(), skill["skill_type"].integer(), 1);
        skillTakeonResult(gid, skill["skillid"].integer(), slot++);
    }
    const ArmVo* spearmen = ARMModel::getInstance().getArmInfoForIndex(0);
    // Asks for as many soldiers as there are, up to 17: 40 in stock give 17, 9 give 9, and with
    // none nothing is sent.
    if (spearmen->have_num > 0)
        server().sendCommand(NET_COMM_GENERAL_ARM, gid, 1, std::min(spearmen->have_num, ConstantGlobal::ARMY_NUM));
    return rule;
}

void Data_CommandRoom::setNextLevels(GeneralData& general) {
    const Rule_general_text& rule = general.rule();
    // At the top level there is no next step to look up, so the total keeps the value it had;
    // soaring works alike.
    if (general.nLv != rule.nTopLv) general.nTotalExp = levelNeed(rule, general.nLv).experience;
    if (general.flyLv != rule.nFlyTopLv) general.nTotalFlyExp = soaringNeed(rule, general.flyLv, 0).strength;
}

void Data_CommandRoom::generalLastExperience(int id) {
    const GeneralPtr general = GeneralArrModel::getGeneralById(id);
    const Rule_general* level = general ? Ini_Rules::ruleGeneralExpDict().find(general->nLv) : nullptr;
    if (!level) return;
    setNextLevels(*general);
    // Takes what his level's row accounts for off the running total. With nExp 1000, a row of 600
    // and fUpgrade 1.5, 900 are spent and 100 remain; a fraction is cut off.
    const double spent = level->nExp * general->rule().fUpgrade;
    general->lastExperience = MathUtils::sum(static_cast<std::int64_t>(general->nExp - spent));
}

void Data_CommandRoom::loseGeneral(int id) {
    // Soldiers are returned while he can still be found; he leaves the roster last.
    if (const GeneralPtr general = GeneralArrModel::getGeneralById(id))
        if (ArmVo* soldiers = ARMModel::getInstance().getARMInfoForType(general->oldArmType))
            MathUtils::raise(soldiers->have_num, general->oldArmNums);
    // Works on any collection whose things name their owner in an int member. The things stay,
    // with owner -1.
    const auto free = [id](auto& things, auto owner) {
        for (auto& [key, thing] : things)
            if (thing.*owner == id) thing.*owner = -1;
    };
    free(EquipmentDictMode::dictEquipment, &EquipmentData::gid);
    free(SkillDictModel::dictSkill, &SkillData::gId);
    free(HorseDictModel::all, &HorseData::gid);
    free(PetDictModel::all, &PetData::gid);
    GeneralArrModel::deleteGeneral(id);
}

void Data_CommandRoom::genTieUpEquipment(int gid, int equip) {
    // Frees no other piece of the same kind; while he has both, wear counts the one that comes
    // first in dictEquipment.
    if (EquipmentData* piece = EquipmentDictMode::find(equip)) changeHands(piece->gid, gid);
    redraw();
}

void Data_CommandRoom::equipTieOffResult(int gid, int equip) {
    // A piece that has meanwhile gone to another general keeps its new owner.
    if (EquipmentData* piece = EquipmentDictMode::find(equip); piece && piece->gid == gid) piece->gid = -1;
    dataUpAdd(gid);
}

void Data_CommandRoom::skillTakeonResult(int gid, int skillid, int pos) {
    SkillData* skill = SkillDictModel::find(skillid);
    if (!skill) return;
    // The position is set before changeHands, because the recount inside it reads skillPos.
    skill->skillPos = pos;
    changeHands(skill->gId, gid);
}

void Data_CommandRoom::skillTakeoffResult(int gid, int skillid) {
    if (SkillData* skill = SkillDictModel::find(skillid); skill && skill->gId == gid) changeHands(skill->gId, -1);
}

}  // namespace game
