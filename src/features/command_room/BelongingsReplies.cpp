#include <algorithm>

#include "features/command_room/CommandRoomCommand.h"
#include "features/command_room/EquipmentChange.h"
#include "features/command_room/Offers.h"
#include "game/core/Prompts.h"
#include "game/model/Companions.h"
#include "game/model/ConstantGlobal.h"
#include "game/model/Data_CommandRoom.h"
#include "game/model/EquipmentDictMode.h"
#include "game/model/SkillDictModel.h"
#include "game/model/UserInfoModel.h"
#include "game/net/Comm.h"
#include "game/rules/Ini_Rules.h"
#include "game/rules/Language.h"
#include "game/rules/MathUtils.h"
#include "game/session/NetResultErrAlert.h"
#include "game/session/Say.h"
#include "game/view/MusicPlayer.h"

namespace game {
namespace {

// ---- equipment

void putOn(const Value& reply) {
    const int piece = reply["equipid"].integer();
    Data_CommandRoom::genTieUpEquipment(reply["gid"].integer(), piece);
    GlobalMessage::showMsg(
        Language::msg(EquipmentChange::putOn(piece) ? "replace_equip_success" : "takeon_equip_success"));
}

void putOnRefused(int result) {
    constexpr int LEVEL_TOO_LOW = -42;
    const Value question = server().question();
    EquipmentChange::refused(EquipmentChange::ON, question);
    const EquipmentData* piece = EquipmentDictMode::find(question[1].integer());
    const Rule_equip* rule = piece ? Ini_Rules::ruleEquipmentDict().find(piece->typeId) : nullptr;
    if (result == LEVEL_TOO_LOW && rule) say("lv_not_full", rule->nLevel);
}

void takeOff(const Value& reply) {
    const int piece = reply["equipid"].integer();
    Data_CommandRoom::equipTieOffResult(reply["gid"].integer(), piece);
    if (!EquipmentChange::tookOff(piece)) say("takeoff_equip_success");
}

void buyEquipment(const Value& reply) {
    const int type = reply["equip_type"].integer(), silver = reply["gold"].integer();
    EquipmentDictMode::equipmentIncrease(reply["eid"].integer(), type, reply["extra_kind"].integer(),
                                         reply["extra_attr"].integer());
    Offers::sold(Offers::EQUIPMENT, type);
    GlobalMessage::showMsg(
        silver > 0 ? Language::msg("equip_message_4", silver, Language::msg("town_lbl_gold"))
                   : Language::msg("equip_message_4", reply["money"].integer(), Language::msg("town_money")));
}

// ---- gems

void openSocket(const Value& reply) {
    EquipmentData* piece = EquipmentDictMode::find(reply["equipid"].integer());
    if (piece && piece->stone_hole < static_cast<int>(piece->nStoreArr.size())) ++piece->stone_hole;
}

void setGem(const Value& reply) {
    EquipmentData* piece = EquipmentDictMode::find(reply["equipid"].integer());
    StoneData* gem = StoneDictModel::find(reply["stoneid"].integer());
    const auto free = piece ? std::ranges::find(piece->nStoreArr, -1) : nullptr;
    if (!piece || !gem || free == piece->nStoreArr.end()) return;
    *free = gem->nId;
    gem->equipId = piece->nId;
    MathUtils::raise(piece->mainValue(), gem->attr);
}

void removeGem(const Value& reply) {
    constexpr int KEPT = 2;
    EquipmentData* piece = EquipmentDictMode::find(reply["equipid"].integer());
    StoneData* gem = StoneDictModel::find(reply["stoneid"].integer());
    const auto socket = piece && gem ? std::ranges::find(piece->nStoreArr, gem->nId) : nullptr;
    if (!piece || !gem || socket == piece->nStoreArr.end()) return;
    *socket = -1;
    gem->equipId = -1;
    MathUtils::raise(piece->mainValue(), -std::int64_t{gem->attr});
    if (reply["kind"].integer() != KEPT) StoneDictModel::stoneReduce(gem->nId);
}

void countWearer(const Value& reply) {
    const EquipmentData* piece = EquipmentDictMode::find(reply["equipid"].integer());
    if (piece && piece->gid > 0) Data_CommandRoom::dataUpAdd(piece->gid);
}

// ---- skills

void openSkillSlot(const Value& reply) {
    const GeneralPtr general = GeneralArrModel::getGeneralById(reply["gid"].integer());
    if (general && general->skill_hole < static_cast<int>(general->arrSkill.size())) ++general->skill_hole;
}

void raiseSkill(const Value& reply) {
    MusicPlayer::playEffect("levelUp");
    if (SkillData* skill = SkillDictModel::find(reply["skillid"].integer())) MathUtils::raise(skill->skillLv, 1);
}

// ---- horses and pets

// The one that an answer names.
template <class Model>
auto* named(const Value& reply) {
    typename decltype(Model::all)::mapped_type companion;
    kit::fromValue(reply, companion);
    return Model::find(companion.id());
}

template <class Model>
void mount(const Value& reply) {
    const int gid = reply["gid"].integer();
    if (auto* companion = named<Model>(reply)) companion->gid = gid;
    Data_CommandRoom::dataUpAdd(gid);
}

template <class Model>
void dismount(const Value& reply) {
    if (auto* companion = named<Model>(reply)) Data_CommandRoom::dataUpAdd(std::exchange(companion->gid, -1));
}

template <class Model>
void countRider(const Value& reply) {
    if (const auto* companion = named<Model>(reply)) Data_CommandRoom::dataUpAdd(companion->gid);
}

void raiseHorse(const Value& reply) {
    MusicPlayer::playEffect("levelUp");
    HorseData* horse = named<HorseDictModel>(reply);
    if (!horse) return;
    MathUtils::raise(horse->level, 1);
    horse->force = reply["force"].integer(), horse->defend = reply["defend"].integer();
    horse->power = reply["power"].integer(), horse->speed = reply["speed"].integer();
}

void raisePet(const Value& reply) {
    PetData* pet = named<PetDictModel>(reply);
    const Rule_pet_text* rule = pet ? Ini_Rules::rulePetTextDic().find(pet->type) : nullptr;
    if (!rule) return;
    MathUtils::raise(pet->level, 1);
    const Stats stats = statsAt(*rule, pet->level);
    pet->force = stats.force, pet->defend = stats.defend, pet->power = stats.power, pet->speed = stats.speed;
}

// It costs what the player agreed to: the reply names no price.
void buyHorse(const Value& reply) {
    const int type = reply["pet_type"].integer();
    HorseDictModel::writeHorseInfoData(reply["horseid"].integer(), type);
    if (const Rule_good_buy* offer = Offers::sold(Offers::HORSE, type)) {
        UserInfoModel::gold -= offer->nGold;
        UserInfoModel::money -= offer->nMoney;
    }
    GlobalMessage::showMsg("购买坐骑成功");
}

constexpr int GROWTH = ConstantGlobal::PROP_LINGZHU, UNLOCKS = ConstantGlobal::PROP_LJ;
constexpr int OTHERS = ReplyRow::OTHERS;

}  // namespace

const std::vector<ReplyRow> BELONGINGS_REPLIES = {
    {.id = NET_COMM_EQUIP_TAKEON,
     .change = putOn,
     .refusals = {{-41, "had_equip"}, {-40, "not_have_equip"}},
     .refused = putOnRefused},
    {.id = NET_COMM_EQUIP_TAKEOFF,
     .change = takeOff,
     .refusals = {{OTHERS, "takeoff_equip_fail"}},
     .refused = [](int) { EquipmentChange::refused(EquipmentChange::OFF, server().question()); }},
    {.id = NET_COMM_EQUIP_BUY,
     .change = buyEquipment,
     .paid = ReplyRow::COINS,
     .refusals = {{-49, "prop_bag_full"}, {OTHERS, "equip_message_3"}},
     .redraws = {"EmbattleDialog"}},
    {.id = NET_COMM_EQUIP_HOLE,
     .change = openSocket,
     .paid = UNLOCKS,
     .redraws = {"EquipmentInfo", "StonDialog"},
     .then = countWearer},
    {.id = NET_COMM_EQUIP_STONE, .change = setGem, .redraws = {"EquipmentInfo", "StonDialog"}, .then = countWearer},
    {.id = NET_COMM_EQUIP_REMOVE_STONE,
     .change = removeGem,
     .paid = UNLOCKS,
     .redraws = {"EquipmentInfo", "StonDialog"},
     .then = countWearer},

    {.id = NET_COMM_GENERAL_SKILL_HOLE,
     .change = openSkillSlot,
     .paid = UNLOCKS,
     .said = "unlock_success",
     .refusals = {{OTHERS, "unlock_fail"}},
     .redraws = {"GeneralDialog"}},
    {.id = NET_COMM_SKILLUPGRADE,
     .change = raiseSkill,
     .paid = GROWTH,
     .said = "skill_up_success",
     .refusals = {{OTHERS, "skill_up_fail"}},
     .redraws = {"EquipmentInfo"}},
    {.id = NET_COMM_SKILLTAKEON,
     .change =
         [](const Value& reply) {
             Data_CommandRoom::skillTakeonResult(reply["gid"].integer(), reply["skillid"].integer(),
                                                 reply["pos"].integer());
         },
     .said = "skill_equip_success",
     .refusals = {{OTHERS, "skill_equip_fail"}},
     .redraws = {"GeneralDialog"}},
    {.id = NET_COMM_SKILLTAKEOFF,
     .change =
         [](const Value& reply) {
             Data_CommandRoom::skillTakeoffResult(reply["gid"].integer(), reply["skillid"].integer());
         },
     .paid = UNLOCKS,
     .said = "takeoff_skill_success",
     .refusals = {{-39, "takeoff_skill_fail_1"}, {OTHERS, "takeoff_skill_fail"}},
     .redraws = {"GeneralDialog"}},

    {.id = NET_COMM_HORSE_TAKEON,
     .change = mount<HorseDictModel>,
     .said = "horse_message_5",
     .failed = "horse_message_4",
     .redraws = {"HorseHomeUI"},
     .logged = {{"debug", "坐骑佩戴返回类型{0}"}}},
    {.id = NET_COMM_HORSE_TAKEOFF,
     .change = dismount<HorseDictModel>,
     .said = "horse_message_9",
     .failed = "horse_message_8",
     .redraws = {"HorseHomeUI"},
     .logged = {{"debug", "坐骑卸下返回类型{0}"}}},
    {.id = NET_COMM_HORSE_UPGRADE,
     .change = raiseHorse,
     .paid = GROWTH,
     .said = "horse_message_7",
     .failed = "horse_message_6",
     .redraws = {"EquipmentInfo", "HorseHomeUI"},
     .then = countRider<HorseDictModel>,
     .logged = {{"debug", "坐骑升级返回类型{0}"}}},
    {.id = NET_COMM_HORSE_BUY,
     .change = buyHorse,
     .redraws = {"EmbattleDialog"},
     .refused = [](int result) { NetResultErrAlert::showErrAlert(result, "购买坐骑失败"); },
     .logged = {{"debug", "购买坐骑返回类型{0}"}}},
    {.id = NET_COMM_PET_TAKEON,
     .change =
         [](const Value& reply) {
             MusicPlayer::playEffect("levelUp");
             mount<PetDictModel>(reply);
         },
     .said = "pet_message_5",
     .failed = "pet_message_4",
     .redraws = {"GodPetHomeUI"},
     .logged = {{"debug", "神兽佩戴返回类型{0}"}}},
    {.id = NET_COMM_PET_TAKEOFF,
     .change = dismount<PetDictModel>,
     .said = "pet_message_9",
     .failed = "pet_message_8",
     .redraws = {"GodPetHomeUI"},
     .logged = {{"debug", "神兽卸下返回类型{0}"}}},
    {.id = NET_COMM_PET_UPGRADE,
     .change = raisePet,
     .paid = GROWTH,
     .said = "pet_message_7",
     .failed = "pet_message_6",
     .redraws = {"EquipmentInfo", "GodPetHomeUI"},
     .then = countRider<PetDictModel>,
     .logged = {{"debug", "神兽升级返回类型{0}"}}},
};

}  // namespace game
