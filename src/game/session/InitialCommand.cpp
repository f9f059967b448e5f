#include "game/session/InitialCommand.h"

#include <map>
#include <ranges>

#include "game/core/CClog.h"
#include "game/core/Global.h"
#include "game/core/MenuType.h"
#include "game/core/Notifications.h"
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
#include "game/rules/MathUtils.h"
#include "game/rules/TimeLength.h"
#include "game/session/ChatCommunicatorProxy.h"

namespace game {
namespace {

using Player = UserInfoModel;

void hearGenerals(const Value& reply) {
    GeneralArrModel::clear();
    Data_CommandRoom::updateGenerals(reply["arr"]);
    sendNotification(notify::BUILD_PALACE);
    server().sendCommand(NET_COMM_GENERAL_AUTO_ARM);
}

void hearRanks(const Value& reply) {
    Player::repute = reply["repute"].real();
    Player::reputeRank = reply["rank"].integer();
    Player::battleRank = reply["battle_rank"].integer();
    Player::scoreRank = reply["score_rank"].integer();
    Player::money = reply["money"].integer();
    Player::gold = reply["gold"].integer();
    sendNotification(notify::USERINFO_UPDATA);
}

void hearItems(const Value& reply) {
    if (reply.isNull()) return;
    std::map<int, int> told;
    for (const Value& item : reply["arr"].items())
        if (const int type = item["type"].integer()) MathUtils::raise(told[type], item["num"].integer());
    if (told == PropDictMode::dictProp) return;  // the bag glows for what is new
    PropDictMode::clear();
    for (const auto& [type, count] : told) PropDictMode::propIncrease(type, count);
}

void hearGems(const Value& reply) {
    if (reply.isNull()) return;
    StoneDictModel::clear();
    StoneDictModel::read(reply["arr"]);
}

void hearEquipment(const Value& reply) {
    CClog("equipInfo", "PropCommand", "获取装备信息返回：装备数量+{0}", reply["num"].integer());
    EquipmentDictMode::read(reply["arr"]);
    if (reply["num"].integer() == 0) return;
    EquipmentDictMode::updateStone();
    Data_CommandRoom::recomputeAll();
}

void hearSkills(const Value& reply) {
    CClog("skillInfo", "PropCommand", "获取技能信息返回：技能数量+{0}", reply["num"].integer());
    SkillDictModel::read(reply["arr"]);
    Data_CommandRoom::recomputeAll();
    if (Global::GAME_STATUS == GameStatus::INIT && Global::inTeach) Global::zovadIzizDataReady = true;
}

void hearBuildings(const Value& reply) {
    BuildBuff::initBuff();
    for (const Value& building : reply["arr"].items() | std::views::reverse)
        BuildBuff::updataBuildLvAndBuff(building["type"].integer(), building["level"].integer(),
                                        building["stime"].integer());
    for (const CityBuilding& building : BuildBuff::buildings())
        sendNotification(notify::UPDATE_DIALOG, {}, building.dialog);  // what may rise today has changed
    sendNotification(notify::CITYINSIDE_UPDATA);
}

void hearSciences(const Value& reply) {
    ScienceModel::getInstance().setdataVector(reply["arr"]);
    sendNotification(notify::UPDATE_DIALOG, {}, "UniverSityView");
}

void hearSoldiers(const Value& reply) {
    for (const Value& record : reply["arr"].items())
        if (ArmVo* soldier = ARMModel::getInstance().getARMInfoForType(record["armtype"].integer()))
            soldier->have_num = record["armnum"].integer();
}

void hearEffects(const Value& reply) {
    CClog("prop", "PropCommand", "获取当前正在生效道具{0}", reply["num"].integer());
    for (const Value& effect : reply["arr"].items()) {
        const int type = effect["type"].integer(), delay = effect["delay"].integer();
        Player::dictTimerProp[type] = {.nType = type,
                                       .nRestTime = delay,
                                       .strEndTime = TimeLength::getTimeFormat(ServerClock::now() + delay * 1000.0)};
    }
}

void hearUnreadLetters(const Value& reply) {
    if (reply["total_page"].integer() > 0) sendNotification(notify::OPERATOR_BTN_EFFECT, MenuType::FRIENDS);
}

void hearFinishedTasks(const Value& reply) {
    CClog("init", "InitialCommand", "已完成任务数量{0}", reply["num"].integer());
    if (reply["num"].integer() > 0) sendNotification(notify::OPERATOR_BTN_EFFECT, MenuType::TASK);
    Player::taskShineArr = reply["arr"];
    if (Global::GAME_STATUS == GameStatus::INIT) server().sendCommand(NET_COMM_USER_WAR_INFO);
}

// Each answer asks for the next. On a new connection `renew` takes away what the server no longer lists.
struct Link {
    int id;
    void (*hear)(const Value& reply);
    void (*renew)(const Value& list) = nullptr;
};
constexpr Link CHAIN[] = {{NET_COMM_GENERAL_INFO, hearGenerals},
                          {NET_COMM_USER_BASE_INFO, hearRanks},
                          {NET_COMM_HORSE_INFO, HorseDictModel::writeData, HorseDictModel::keepOnly},
                          {NET_COMM_PET_INFO, PetDictModel::writeData, PetDictModel::keepOnly},
                          {NET_COMM_PROP_INFO, hearItems},
                          {NET_COMM_STONE_INFO, hearGems},
                          {NET_COMM_EQUIP_INFO, hearEquipment, EquipmentDictMode::keepOnly},
                          {NET_COMM_SKILLINFO, hearSkills, SkillDictModel::keepOnly},
                          {NET_COMM_BUILDING_INFO, hearBuildings},
                          {NET_COMM_SCIENCE_INFO, hearSciences},
                          {NET_COMM_ARM_INFO, hearSoldiers},
                          {NET_COMM_USEPROPINFO, hearEffects, [](const Value&) { redrawScreens(); }}};

bool areGeneralsOld = false;  // the connection was lost while they fought

void load(const Link* link) {
    if (link != std::end(CHAIN)) {
        server().ask(link->id, {}, [link](const Value&) { load(link + 1); });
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
    areGeneralsOld = Global::in_halvex;  // they would be armed
    for (const Link& link : CHAIN) {
        if (link.id == NET_COMM_GENERAL_INFO && areGeneralsOld) continue;
        server().fetch(link.id, {}, [&link](const Value& reply) {
            if (link.renew) link.renew(reply["arr"]);
        });
    }
}

void renewGenerals() {
    if (std::exchange(areGeneralsOld, false)) server().fetch(NET_COMM_GENERAL_INFO);
}

void redrawScreens() {
    for (const std::string_view news : {notify::RESOURCE_UPDATA, notify::USERINFO_UPDATA, notify::REDRAW_DIALOGS})
        sendNotification(news);
}

InitialCommand::InitialCommand() {
    for (const Link& link : CHAIN) on(link.id, link.hear);
    on(NET_COMM_UNREAD_MAIL_INFO, hearUnreadLetters);
    on(NET_COMM_TASK_FINISHINFO, hearFinishedTasks);
}

}  // namespace game
