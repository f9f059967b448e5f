#include "game/session/InitialCommand.h"

#include <map>
#include <set>

#include "game/core/CClog.h"
#include "game/core/Global.h"
#include "game/core/MenuType.h"
#include "game/core/Notifications.h"
#include "game/core/Prompts.h"
#include "game/core/ServerClock.h"
#include "game/model/ARMModel.h"
#include "game/model/BuildBuff.h"
#include "game/model/Companions.h"
#include "game/model/Data_CommandRoom.h"
#include "game/model/EquipmentDictMode.h"
#include "game/model/PropDictMode.h"
#include "game/model/ScienceModel.h"
#include "game/model/SkillDictModel.h"
#include "game/model/UserInfoModel.h"
#include "game/net/Comm.h"
#include "game/rules/Ini_Rules.h"
#include "game/rules/MathUtils.h"
#include "game/rules/TimeLength.h"
#include "game/session/ChatCommunicatorProxy.h"

namespace game {
namespace {

using Player = UserInfoModel;

// Each answer asks for the next.
constexpr int CHAIN[] = {NET_COMM_GENERAL_INFO,  NET_COMM_USER_BASE_INFO, NET_COMM_HORSE_INFO, NET_COMM_PET_INFO,
                         NET_COMM_PROP_INFO,     NET_COMM_STONE_INFO,     NET_COMM_EQUIP_INFO, NET_COMM_SKILLINFO,
                         NET_COMM_BUILDING_INFO, NET_COMM_SCIENCE_INFO,   NET_COMM_ARM_INFO,   NET_COMM_USEPROPINFO};

// Takes away what the server no longer lists.
template <class Things>
Comm::Heard keeping(Things& things, std::string_view id) {
    return [&things, id](const Value& reply) {
        std::set<int> listed;
        for (const Value& one : reply["arr"].items()) listed.insert(one[id].integer());
        if (std::erase_if(things, [&](const auto& one) { return !listed.contains(one.first); }))
            Data_CommandRoom::recomputeAll();
    };
}

void load(const int* link) {
    if (link != std::end(CHAIN)) {
        server().ask(*link, {}, [link](const Value&) { load(link + 1); });
        return;
    }
    Player::isLoaded = true;
    Global::GAME_STATUS = GameStatus::GAME;
    sendNotification(ChatCommunicatorProxy::OPEN_CHAT);
    server().askAgain();
    redrawScreens();
}

}  // namespace

void loadPlayer() {
    load(CHAIN);
}

void renewPlayer() {
    std::map<int, Comm::Heard> then = {
        {NET_COMM_HORSE_INFO, keeping(HorseDictModel::all, "horseid")},
        {NET_COMM_PET_INFO, keeping(PetDictModel::all, "petid")},
        {NET_COMM_EQUIP_INFO, keeping(EquipmentDictMode::dictEquipment, "equipid")},
        {NET_COMM_SKILLINFO, keeping(SkillDictModel::dictSkill, "skillid")},
        {*std::rbegin(CHAIN), [](const Value&) { redrawScreens(); }},
    };
    for (const int id : CHAIN) {
        const bool wouldArm = id == NET_COMM_GENERAL_INFO && Global::in_halvex;  // those who are fighting
        if (!wouldArm) server().fetch(id, {}, then[id]);
    }
}

void redrawScreens() {
    for (const std::string_view news : {notify::RESOURCE_UPDATA, notify::USERINFO_UPDATA, notify::REDRAW_DIALOGS})
        sendNotification(news);
}

InitialCommand::InitialCommand() {
    on(NET_COMM_GENERAL_INFO, &InitialCommand::onNET_COMM_GENERAL_INFO);
    on(NET_COMM_USER_BASE_INFO, &InitialCommand::onNET_COMM_USER_BASE_INFO);
    on(NET_COMM_HORSE_INFO, &InitialCommand::onNET_COMM_HORSE_INFO);
    on(NET_COMM_PET_INFO, &InitialCommand::onNET_COMM_PET_INFO);
    on(NET_COMM_PROP_INFO, &InitialCommand::onNET_COMM_PROP_INFO);
    on(NET_COMM_STONE_INFO, &InitialCommand::onNET_COMM_STONE_INFO);
    on(NET_COMM_EQUIP_INFO, &InitialCommand::onNET_COMM_EQUIP_INFO);
    on(NET_COMM_SKILLINFO, &InitialCommand::onNET_COMM_SKILLINFO);
    on(NET_COMM_BUILDING_INFO, &InitialCommand::onNET_COMM_BUILDING_INFO);
    on(NET_COMM_SCIENCE_INFO, &InitialCommand::onNET_COMM_SCIENCE_INFO);
    on(NET_COMM_ARM_INFO, &InitialCommand::onNET_COMM_ARM_INFO);
    on(NET_COMM_USEPROPINFO, &InitialCommand::onNET_COMM_USEPROPINFO);
    on(NET_COMM_UNREAD_MAIL_INFO, &InitialCommand::onNET_COMM_UNREAD_MAIL_INFO);
    on(NET_COMM_TASK_FINISHINFO, &InitialCommand::onNET_COMM_TASK_FINISHINFO);
}

void InitialCommand::onNET_COMM_GENERAL_INFO(const Value& reply) {
    GeneralArrModel::clear();
    Data_CommandRoom::updateGenerals(reply["arr"]);
    sendNotification(notify::BUILD_PALACE);
    server().sendCommand(NET_COMM_GENERAL_AUTO_ARM);
}

void InitialCommand::onNET_COMM_USER_BASE_INFO(const Value& reply) {
    Player::repute = reply["repute"].real();
    Player::reputeRank = reply["rank"].integer();
    Player::battleRank = reply["battle_rank"].integer();
    Player::scoreRank = reply["score_rank"].integer();
    Player::money = reply["money"].integer();
    Player::gold = reply["gold"].integer();
    sendNotification(notify::USERINFO_UPDATA);
}

void InitialCommand::onNET_COMM_HORSE_INFO(const Value& reply) {
    HorseDictModel::writeData(reply);
    CClog("write_horse_info", "UserInfoCommand", "坐骑数量{0}", reply["num"].integer());
}

void InitialCommand::onNET_COMM_PET_INFO(const Value& reply) {
    PetDictModel::writeData(reply);
    CClog("write_horse_info", "UserInfoCommand", "神兽数量{0}", reply["num"].integer());
}

void InitialCommand::onNET_COMM_PROP_INFO(const Value& reply) {
    if (reply.isNull()) return;
    std::map<int, int> told;
    for (const Value& item : reply["arr"].items())
        if (const int type = item["type"].integer()) MathUtils::raise(told[type], item["num"].integer());
    if (told == PropDictMode::dictProp) return;  // the bag glows for what is new
    PropDictMode::clear();
    for (const auto& [type, count] : told) PropDictMode::propIncrease(type, count);
}

void InitialCommand::onNET_COMM_STONE_INFO(const Value& reply) {
    if (reply.isNull()) return;
    StoneDictModel::clear();
    for (const Value& stone : reply["arr"].items())
        StoneDictModel::stoneIncrease(stone["stoneid"].integer(), stone["stone_type"].integer(),
                                      stone["attr"].integer(), stone["artifice_num"].integer(),
                                      stone["equipid"].integer());
}

void InitialCommand::onNET_COMM_EQUIP_INFO(const Value& reply) {
    CClog("equipInfo", "PropCommand", "获取装备信息返回：装备数量+{0}", reply["num"].integer());
    for (const Value& piece : reply["arr"].items()) {
        const int id = piece["equipid"].integer(), type = piece["equipType"].integer();
        const Rule_equip* rule = Ini_Rules::ruleEquipmentDict().find(type);
        if (!rule) continue;
        EquipmentDictMode::dictEquipment[id] = {.nId = id,
                                                .typeId = type,
                                                .nKind = rule->nKind,
                                                .gid = piece["gid"].integer(),
                                                .attack = piece["attack"].integer(),
                                                .defend = piece["defend"].integer(),
                                                .speed = piece["speed"].integer(),
                                                .power = piece["power"].integer(),
                                                .artificeNum = piece["artifice_num"].integer(),
                                                .extra_kind = piece["extra_kind"].integer(),
                                                .extra_attr = piece["extra_attr"].integer(),
                                                .stone_hole = piece["stone_hole"].integer()};
    }
    if (reply["num"].integer() == 0) return;
    EquipmentDictMode::updateStone();
    Data_CommandRoom::recomputeAll();
}

void InitialCommand::onNET_COMM_SKILLINFO(const Value& reply) {
    CClog("skillInfo", "PropCommand", "获取技能信息返回：技能数量+{0}", reply["num"].integer());
    for (const Value& skill : reply["arr"].items()) {
        const int id = skill["skillid"].integer();
        SkillDictModel::dictSkill[id] = {.nId = id,
                                         .gId = skill["gid"].integer(),
                                         .skillType = skill["skillType"].integer(),
                                         .skillLv = skill["skillLevel"].integer(),
                                         .skillPos = skill["pos"].integer()};
    }
    Data_CommandRoom::recomputeAll();
    if (Global::GAME_STATUS == GameStatus::INIT && Global::inTeach) Global::zovadIzizDataReady = true;
}

void InitialCommand::onNET_COMM_BUILDING_INFO(const Value& reply) {
    BuildBuff::initBuff();
    const Value::List& buildings = reply["arr"].items();
    for (auto building = buildings.rbegin(); building != buildings.rend(); ++building)
        BuildBuff::updataBuildLvAndBuff((*building)["type"].integer(), (*building)["level"].integer(),
                                        (*building)["stime"].integer());
    for (const CityBuilding& building : BuildBuff::buildings()) BuildBuff::revise(building);
    sendNotification(notify::CITYINSIDE_UPDATA);
}

void InitialCommand::onNET_COMM_SCIENCE_INFO(const Value& reply) {
    ScienceModel::getInstance().setdataVector(reply["arr"]);
    sendNotification(notify::UPDATE_DIALOG, {}, "UniverSityView");
}

void InitialCommand::onNET_COMM_ARM_INFO(const Value& reply) {
    for (const Value& record : reply["arr"].items())
        if (ArmVo* soldier = ARMModel::getInstance().getARMInfoForType(record["armtype"].integer()))
            soldier->have_num = record["armnum"].integer();
}

void InitialCommand::onNET_COMM_USEPROPINFO(const Value& reply) {
    CClog("prop", "PropCommand", "获取当前正在生效道具{0}", reply["num"].integer());
    for (const Value& effect : reply["arr"].items()) {
        const int type = effect["type"].integer(), delay = effect["delay"].integer();
        Player::dictTimerProp[type] = {.nType = type,
                                       .nRestTime = delay,
                                       .strEndTime = TimeLength::getTimeFormat(ServerClock::now() + delay * 1000.0)};
    }
}

void InitialCommand::onNET_COMM_UNREAD_MAIL_INFO(const Value& reply) {
    if (reply["total_page"].integer() > 0) sendNotification(notify::OPERATOR_BTN_EFFECT, MenuType::FRIENDS);
}

void InitialCommand::onNET_COMM_TASK_FINISHINFO(const Value& reply) {
    CClog("init", "InitialCommand", "已完成任务数量{0}", reply["num"].integer());
    if (reply["num"].integer() > 0) sendNotification(notify::OPERATOR_BTN_EFFECT, MenuType::TASK);
    Player::taskShineArr = reply["arr"];
    if (Global::GAME_STATUS == GameStatus::INIT) server().sendCommand(NET_COMM_USER_WAR_INFO);
}

}  // namespace game
