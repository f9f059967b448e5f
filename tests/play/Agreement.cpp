#include "Agreement.h"

#include <set>
#include <sstream>

#include "game/core/Global.h"
#include "game/model/ARMModel.h"
#include "game/model/Companions.h"
#include "game/model/EquipmentDictMode.h"
#include "game/model/GeneralArrModel.h"
#include "game/model/PropDictMode.h"
#include "game/model/ScienceModel.h"
#include "game/model/SkillDictModel.h"
#include "game/model/UserInfoModel.h"
#include "game/net/Comm.h"
#include "game/session/InitialCommand.h"

namespace {

using namespace game;

using Lines = std::set<std::string>;

template <class... Words>
std::string line(const Words&... words) {
    std::ostringstream text;
    ((text << words << ' '), ...);
    return text.str();
}

template <class Animals>
void addAnimals(Lines& lines, const char* name) {
    for (const auto& [id, one] : Animals::all)
        lines.insert(line(name, id, "type", one.type, "level", one.level, "with", one.gid, "adds", one.force,
                          one.defend, one.power, one.speed));
}

void addGenerals(Lines& lines) {
    for (const GeneralPtr& one : GeneralArrModel::arrGenerals) {
        lines.insert(line(one->strName, one->nId, "level", one->nLv, "experience", one->lastExperience, "soared",
                          one->flyLv, one->flyExp, "on duty", one->nstate(), "skill slots", one->skill_hole));
        lines.insert(line(one->strName, one->nId, "has", one->nForce, one->nDefend, one->nPower, one->nSpeed));
        lines.insert(line(one->strName, one->nId, "leads", one->armynums, "of type", one->armyType));
    }
}

void addCrafts(Lines& lines) {
    for (const auto& [id, one] : EquipmentDictMode::dictEquipment)
        lines.insert(line("piece", id, "type", one.typeId, "worn by", one.gid, "adds", one.attack, one.defend,
                          one.power, one.speed, "and", one.extra_attr, "of kind", one.extra_kind, "enhanced",
                          one.artificeNum, "sockets", one.stone_hole));
    for (const auto& [id, one] : StoneDictModel::dictStone)
        lines.insert(
            line("gem", id, "type", one.type, "adds", one.attr, "enhanced", one.artifice_num, "in", one.equipId));
    for (const auto& [id, one] : SkillDictModel::dictSkill)
        lines.insert(line("skill", id, "type", one.skillType, "level", one.skillLv, "of", one.gId));
}

Lines owned() {
    using Me = UserInfoModel;
    Lines lines = {line("silver", int{Me::gold}, "ingots", int{Me::money}, "repute", Me::repute)};
    addGenerals(lines);
    addAnimals<HorseDictModel>(lines, "horse");
    addAnimals<PetDictModel>(lines, "pet");
    addCrafts(lines);
    for (const auto& [type, count] : PropDictMode::dictProp) lines.insert(line("item", type, "times", count));
    for (int i = 0; const ArmVo* one = ARMModel::getInstance().getArmInfoForIndex(i); ++i)
        lines.insert(line("soldiers of type", one->nType, "times", one->have_num));
    for (const auto& one : ScienceModel::getInstance().dataVector())
        lines.insert(line("science", one->nType, "level", one->lv + one->uping));  // its study may end just now
    return lines;
}

// What only grows when it is told would hide that the client has too much.
void forget() {
    EquipmentDictMode::clear();
    HorseDictModel::clear();
    PetDictModel::clear();
    SkillDictModel::clear();
}

// Of one side, what the other doesn't have.
std::string only(const Lines& one, const Lines& other) {
    std::string text;
    for (const std::string& line : one)
        if (!other.contains(line)) text += "\n    " + line;
    return text;
}

// As strong as he sees himself, others have to see him.
void expectOneStrength(Player& player) {
    int told = -1;
    server().ask(NET_COMM_BATTLE_RANK, {1, 20}, [&told](const Value& ranking) {
        for (const Value& one : ranking["arr"].items())
            if (one["nickname"].text() == UserInfoModel::strNickName) told = one["battle"].integer();
    });
    player.waitFor("his place among the strong", [&told] { return told >= 0; });
    if (told != UserInfoModel::battle())
        throw std::runtime_error(
            line("his generals have", UserInfoModel::battle(), "in the palace and", told, "in the ranks"));
}

}  // namespace

void expectAgreement(Player& player) {
    server().sendCommand(NET_COMM_GENERAL_AUTO_ARM);  // fills up the troops, as loading does
    player.wait(2);                                   // answers may be on their way
    const Lines shown = owned();
    forget();
    Global::GAME_STATUS = GameStatus::INIT;
    loadPlayer();
    player.waitFor("all that he owns", [] { return Global::GAME_STATUS == GameStatus::GAME; });
    player.wait(2);  // his generals' soldiers come last
    const Lines kept = owned();
    if (shown != kept)
        throw std::runtime_error("the client shows:" + only(shown, kept) + "\n  the server keeps:" + only(kept, shown));
    expectOneStrength(player);
}
