#include "features/bag/PropCommand.h"

#include "features/bag/BagPages.h"
#include "game/core/CClog.h"
#include "game/core/Notifications.h"
#include "game/core/Prompts.h"
#include "game/core/ServerClock.h"
#include "game/model/Companions.h"
#include "game/model/ConstantGlobal.h"
#include "game/model/Gains.h"
#include "game/model/PropDictMode.h"
#include "game/model/StatKinds.h"
#include "game/model/UserInfoModel.h"
#include "game/net/CommunicatorConstant.h"
#include "game/rules/Ini_Rules.h"
#include "game/rules/Language.h"
#include "game/rules/MathUtils.h"
#include "game/rules/TimeLength.h"
#include "game/session/NetResultErrAlert.h"
#include "game/session/Say.h"
#include "game/view/Dialog.h"

namespace game {
namespace {

enum Result { DONE = 1, NO_PACK = -15, NOTHING_TO_APPRAISE = -19 };

void redraw(BagTab tab = BagTab::Items) {
    sendNotification(notify::PROP_UPDATALIST, static_cast<int>(tab));
}

// The item was used: its dialog stays while there is more of it.
void used(int type, int count = 1) {
    PropDictMode::propReduce(type, count);
    if (PropDictMode::count(type) == 0) closeDialog("PropInfoDialog");
    redraw();
}

std::string itemName(int type) {
    return nameOf({.what = Gain::ITEM, .type = type});
}

// True: nothing was used, for a reason that the player reads.
bool isBagFull(const Value& reply) {
    if (reply["result"].integer() != ErrorMsgConstant::EQUIP_BAG_FULL) return false;
    CClog("prop", "PropCommand", Language::msg("prop_bag_full"));
    say("prop_bag_full");
    return true;
}

std::vector<Gain> itemsOf(const Value& list, std::string_view count) {
    std::vector<Gain> gains;
    for (const Value& item : list.items())
        gains.push_back({.what = Gain::ITEM, .type = item["ptype"].integer(), .count = item[count].integer()});
    return gains;
}

void addEquipment(std::vector<Gain>& gains, const Value& list, std::string_view type) {
    for (const Value& piece : list.items())
        gains.push_back({.what = Gain::EQUIPMENT, .type = piece[type].integer(), .id = piece["equipid"].integer()});
}

Gain pieceOf(const Value& news) {
    return {.what = Gain::EQUIPMENT,
            .type = news["equip_type"].integer(),
            .id = news["equipid"].integer(),
            .extraKind = news["extra_kind"].integer(),
            .extra = news["extra_attr"].integer()};
}

// "武力+120": the value that the piece's kind is worn for.
std::string mainValueOf(int type) {
    const Rule_equip* rule = Ini_Rules::ruleEquipmentDict().find(type);
    const StatKind* kind = rule ? statKind(rule->nKind) : nullptr;
    return kind ? Language::msg(kind->name) + "+" + std::to_string(rule->*kind->ofNewPiece) : "";
}

std::string extraValueOf(const Gain& piece) {
    const StatKind* kind = statKind(piece.extraKind);
    return kind ? Language::msg(kind->name) + "+" + std::to_string(piece.extra) : Language::msg("equip_extra_null");
}

// Starts the item's effect, or lets it last longer.
void setPropDelay(int type) {
    const Rule_prop* item = Ini_Rules::rulePropDict().find(type);
    if (!item) return;
    constexpr int HOUR = 3600;
    PropUsingData& effect = UserInfoModel::dictTimerProp[type];
    effect.nType = type;
    MathUtils::raise(effect.nRestTime, std::int64_t{HOUR} * item->nTime);
    effect.strEndTime = TimeLength::getTimeFormat(ServerClock::now() + effect.nRestTime * 1000.0);
}

}  // namespace

PropCommand::PropCommand() {
    on(NET_COMM_USEDELAYPROP, &PropCommand::onNET_COMM_USEDELAYPROP);
    on(NET_COMM_USEBAGPROP, &PropCommand::onNET_COMM_USEBAGPROP);
    on(NET_COMM_USEBOXPROP, &PropCommand::onNET_COMM_USEBOXPROP);
    on(NET_COMM_APPRECIATEPROP, &PropCommand::onNET_COMM_APPRECIATEPROP);
    on(NET_COMM_USEGOLDPROP, &PropCommand::onNET_COMM_USEGOLDPROP);
    on(NET_COMM_USE_FIRE_ROCKET, &PropCommand::onNET_COMM_USE_FIRE_ROCKET);
    on(NET_COMM_PROP_DISERT, &PropCommand::onNET_COMM_PROP_DISERT);
    on(NET_COMM_EQUIPDISERT, &PropCommand::onNET_COMM_EQUIPDISERT);
    on(NET_COMM_HORSE_DISERT, &PropCommand::onNET_COMM_HORSE_DISERT);
    on(NET_COMM_PET_DISERT, &PropCommand::onNET_COMM_PET_DISERT);
    on(NET_COMM_STONE_DISERT, &PropCommand::onNET_COMM_STONE_DISERT);
    hearOfGains();
}

// ---- used

void PropCommand::onNET_COMM_USEDELAYPROP(const Value& reply) {
    if (reply["result"].integer() != DONE) return;
    const int type = reply["ptype"].integer();
    CClog("prop", "PropCommand", "使用延时类包类道具成功{0}", type);
    setPropDelay(type);
    used(type);
    closeDialog("PropInfoDialog");
}

void PropCommand::onNET_COMM_USEBAGPROP(const Value& reply) {
    if (reply["result"].integer() == NO_PACK) CClog("prop", "PropCommand", "不是包类型道具");
    if (isBagFull(reply) || reply["result"].integer() != DONE) return;
    std::vector<Gain> gains = itemsOf(reply["propArr"], "num");
    addEquipment(gains, reply["equipArr"], "equip_type");
    const std::string listed = grant(gains);
    for (const Value& horse : reply["horseArr"].items())  // these go unnamed
        grant({.what = Gain::HORSE, .type = horse["pet_type"].integer(), .id = horse["horseid"].integer()});
    GlobalMessage::showMsg(Language::msg("prop_tips_openBag") + (listed.empty() ? "" : "," + listed));
    used(reply["bag_type"].integer());
}

void PropCommand::onNET_COMM_USEBOXPROP(const Value& reply) {
    CClog("prop", "PropCommand", "开盒子信息返回：{0}", reply["result"].integer());
    if (isBagFull(reply) || reply["result"].integer() != DONE) return;
    const int opened = reply["bnum"].integer();
    if (opened == 0) {
        say("prop_bag_full");
        closeDialog("PropInfoDialog");
        return redraw();
    }
    std::vector<Gain> gains = itemsOf(reply["arr"], "pnum");
    addEquipment(gains, reply["arr1"], "equiptype");
    GlobalMessage::showMsg(Language::msg("prop_tips_8") + grant(gains));
    used(reply["boxType"].integer(), opened);
}

void PropCommand::onNET_COMM_APPRECIATEPROP(const Value& reply) {
    const int result = reply["result"].integer();
    if (result == NOTHING_TO_APPRAISE) {
        CClog("prop", "PropCommand", "没有鉴定物品");
        return say("prop_tips_5");
    }
    if (isBagFull(reply) || result != DONE) return;
    CClog("prop", "PropCommand", "鉴定物品返回成功");
    PropDictMode::propReduce(reply["key_ptype"].integer());
    UserInfoModel::money -= reply["money"].integer();
    const Gain piece = pieceOf(reply);
    if (piece.id > 0) {
        grant(piece);
        say("prop_tips_14", nameOf(piece), mainValueOf(piece.type), extraValueOf(piece));
    } else {
        grant({.what = Gain::ITEM, .type = piece.type});
        say("prop_tips_4", itemName(piece.type));
    }
    used(reply["ptype"].integer());
}

void PropCommand::onNET_COMM_USEGOLDPROP(const Value& reply) {
    if (reply["result"].integer() != DONE) return;
    const int silver = reply["gold"].integer();
    CClog("prop", "PropCommand", "使用黄金包类道具成功{0}", silver);
    say("prop_tips_goldBag", silver);
    UserInfoModel::gold += silver;
    used(reply["ptype"].integer());
}

void PropCommand::onNET_COMM_USE_FIRE_ROCKET(const Value& reply) {
    const std::string name = itemName(ConstantGlobal::PROP_LYHJ);
    if (const int result = reply["result"].integer(); result != DONE)
        return NetResultErrAlert::showErrAlert(result, Language::msg("prop_tips_fireRocket_fails", name));
    CClog("PropCommand", "PropCommand", Language::msg("prop_tips_fireRocket", name));
    say("prop_tips_fireRocket", name);
    UserInfoModel::isFireRocker = true;
    UserInfoModel::money -= reply["money"].integer();
    if (const int count = reply["pnum"].integer(); count > 0)
        PropDictMode::propReduce(ConstantGlobal::PROP_LYHJ, count);
    closeDialog("PropInfoDialog");
    redraw();
}

// ---- thrown away

void PropCommand::onNET_COMM_PROP_DISERT(const Value& reply) {
    if (reply["result"].integer() != DONE) return;
    const int type = reply["ptype"].integer(), count = reply["pnum"].integer();
    CClog("prop", "PropCommand", Language::msg("prop_tips_9", type, count));
    say("prop_tips_9", itemName(type), count);
    PropDictMode::propReduce(type, count);
    closeDialog("PropInfoDialog");
    closeDialog("PropDisertDialog");
    redraw();
}

void PropCommand::onNET_COMM_EQUIPDISERT(const Value& reply) {
    if (reply["result"].integer() != DONE) return;
    CClog("equipInfo", "PropCommand", "丢弃装备成功{0}", reply["num"].integer());
    say("prop_tips_11");
    for (const Value& piece : reply["arr"].items()) EquipmentDictMode::equipReduce(piece["equipid"].integer());
    closeDialog("EquipInfoDialog");
    redraw(BagTab::Equipment);
}

void PropCommand::onNET_COMM_HORSE_DISERT(const Value& reply) {
    const int result = reply["result"].integer();
    CClog(LogTag::DEBUG, "PropCommand", "坐骑丢弃返回类型{0}", result);
    if (result != DONE) return NetResultErrAlert::showErrAlert(result, Language::msg("horse_message_12"));
    for (const Value& horse : reply["arr"].items()) HorseDictModel::lose(horse["horseid"].integer());
    redraw(BagTab::Horses);
    closeDialog("HorseInfoDialog");
    say("horse_message_11");
}

void PropCommand::onNET_COMM_PET_DISERT(const Value& reply) {
    const int result = reply["result"].integer();
    if (result != DONE) return NetResultErrAlert::showErrAlert(result, Language::msg("pet_message_12"));
    PetDictModel::lose(reply["petid"].integer());
    redraw(BagTab::Pets);
    closeDialog("PetInfoDialog");
    say("pet_message_11");
}

void PropCommand::onNET_COMM_STONE_DISERT(const Value& reply) {
    if (reply["result"].integer() != DONE) return;
    for (const Value& gem : reply["arr"].items()) StoneDictModel::stoneReduce(gem["stoneid"].integer());
    say("disert_stone_scuess");
    closeDialog("PropInfoDialog");
    redraw(BagTab::Gems);
}

// ---- came or went unasked

void PropCommand::hearOfGains() {
    on(NET_COMM_PROP_NOTIFY, [](const Value& news) {
        const int type = news["ptype"].integer(), count = news["pnum"].integer();
        count > 0 ? PropDictMode::propIncrease(type, count) : PropDictMode::propReduce(type, -std::int64_t{count});
    });
    on(NET_COMM_ADD_EQUIP_NOTIFY, [](const Value& news) {
        if (news["equipid"].integer() > 0) grant(pieceOf(news));
    });
    on(NET_COMM_DEL_EQUIP_NOTIFY, [](const Value& news) { EquipmentDictMode::equipReduce(news["equipid"].integer()); });
    on(NET_COMM_ADD_HORSE_NOTIFY, [](const Value& news) {
        grant({.what = Gain::HORSE, .type = news["horse_type"].integer(), .id = news["horseid"].integer()});
        redraw(BagTab::Horses);
    });
    on(NET_COMM_ADD_PET_NOTIFY, [](const Value& news) {
        grant({.what = Gain::PET, .type = news["pet_type"].integer(), .id = news["petid"].integer()});
        redraw(BagTab::Pets);
    });
}

}  // namespace game
