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

constexpr int DONE = 1, NO_PACK = -15, NOTHING_TO_APPRAISE = -19, BAG_FULL = ErrorMsgConstant::EQUIP_BAG_FULL;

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

// ---- used

// Starts the item's effect, or lets it last longer.
void useTimed(const Value& reply) {
    constexpr int HOUR = 3600;
    const int type = reply["ptype"].integer();
    if (const Rule_prop* item = Ini_Rules::rulePropDict().find(type)) {
        PropUsingData& effect = UserInfoModel::dictTimerProp[type];
        effect.nType = type;
        MathUtils::raise(effect.nRestTime, std::int64_t{HOUR} * item->nTime);
        effect.strEndTime = TimeLength::getTimeFormat(ServerClock::now() + effect.nRestTime * 1000.0);
    }
    used(type);
    closeDialog("PropInfoDialog");
}

void openPack(const Value& reply) {
    std::vector<Gain> gains = itemsOf(reply["propArr"], "num");
    addEquipment(gains, reply["equipArr"], "equip_type");
    const std::string listed = grant(gains);
    for (const Value& horse : reply["horseArr"].items())  // these go unnamed
        grant({.what = Gain::HORSE, .type = horse["pet_type"].integer(), .id = horse["horseid"].integer()});
    GlobalMessage::showMsg(Language::msg("prop_tips_openBag") + (listed.empty() ? "" : "," + listed));
    used(reply["bag_type"].integer());
}

void openBoxes(const Value& reply) {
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

void keepAppraised(const Value& reply) {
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

void openPurse(const Value& reply) {
    const int silver = reply["gold"].integer();
    say("prop_tips_goldBag", silver);
    UserInfoModel::gold += silver;
    used(reply["ptype"].integer());
}

void lightArrows(const Value& reply) {
    const std::string name = itemName(ConstantGlobal::PROP_LYHJ);
    CClog("PropCommand", "PropCommand", Language::msg("prop_tips_fireRocket", name));
    say("prop_tips_fireRocket", name);
    UserInfoModel::isFireRocker = true;
    UserInfoModel::money -= reply["money"].integer();
    PropDictMode::propReduce(ConstantGlobal::PROP_LYHJ, std::max(reply["pnum"].integer(), 0));
    closeDialog("PropInfoDialog");
    redraw();
}

// ---- thrown away

void discardItems(const Value& reply) {
    const int type = reply["ptype"].integer(), count = reply["pnum"].integer();
    CClog("prop", "PropCommand", Language::msg("prop_tips_9", type, count));
    say("prop_tips_9", itemName(type), count);
    PropDictMode::propReduce(type, count);
    closeDialog("PropInfoDialog");
    closeDialog("PropDisertDialog");
    redraw();
}

// Things with an id of their own: the reply lists them; only a pet goes alone.
auto discard(const char* id, void (*lose)(int), BagTab tab, const char* dialog) {
    return [=](const Value& reply) {
        for (const Value& one : reply.has("arr") ? reply["arr"].items() : Value::List{reply}) lose(one[id].integer());
        closeDialog(dialog);
        redraw(tab);
    };
}

const LogLine FULL = {"prop", "装备背包已满！", BAG_FULL};

const std::vector<ReplyRow> REPLIES = {
    {.id = NET_COMM_USEDELAYPROP, .change = useTimed, .logged = {{"prop", "使用延时类包类道具成功{0}", DONE, "ptype"}}},
    {.id = NET_COMM_USEBAGPROP,
     .change = openPack,
     .refusals = {{BAG_FULL, "prop_bag_full"}},
     .logged = {FULL, {"prop", "不是包类型道具", NO_PACK}}},
    {.id = NET_COMM_USEBOXPROP,
     .change = openBoxes,
     .refusals = {{BAG_FULL, "prop_bag_full"}},
     .logged = {FULL, {"prop", "开盒子信息返回：{0}"}}},
    {.id = NET_COMM_APPRECIATEPROP,
     .change = keepAppraised,
     .refusals = {{BAG_FULL, "prop_bag_full"}, {NOTHING_TO_APPRAISE, "prop_tips_5"}},
     .logged = {FULL, {"prop", "没有鉴定物品", NOTHING_TO_APPRAISE}, {"prop", "鉴定物品返回成功", DONE}}},
    {.id = NET_COMM_USEGOLDPROP, .change = openPurse, .logged = {{"prop", "使用黄金包类道具成功{0}", DONE, "gold"}}},
    {.id = NET_COMM_USE_FIRE_ROCKET,
     .change = lightArrows,
     .refused =
         [](int result) {
             NetResultErrAlert::showErrAlert(
                 result, Language::msg("prop_tips_fireRocket_fails", itemName(ConstantGlobal::PROP_LYHJ)));
         }},

    {.id = NET_COMM_PROP_DISERT, .change = discardItems},
    {.id = NET_COMM_EQUIPDISERT,
     .change = discard("equipid", EquipmentDictMode::equipReduce, BagTab::Equipment, "EquipInfoDialog"),
     .said = "prop_tips_11",
     .logged = {{"equipInfo", "丢弃装备成功{0}", DONE, "num"}}},
    {.id = NET_COMM_HORSE_DISERT,
     .change = discard("horseid", HorseDictModel::lose, BagTab::Horses, "HorseInfoDialog"),
     .said = "horse_message_11",
     .failed = "horse_message_12",
     .logged = {{"debug", "神兽丢弃返回类型{0}"}}},
    {.id = NET_COMM_PET_DISERT,
     .change = discard("petid", PetDictModel::lose, BagTab::Pets, "PetInfoDialog"),
     .said = "pet_message_11",
     .failed = "pet_message_12"},
    {.id = NET_COMM_STONE_DISERT,
     .change = discard("stoneid", StoneDictModel::stoneReduce, BagTab::Gems, "PropInfoDialog"),
     .said = "disert_stone_scuess"},
};

}  // namespace

PropCommand::PropCommand() {
    hear(REPLIES, "PropCommand");

    // What came or went unasked.
    on(NET_COMM_PROP_NOTIFY, [](const Value& news) {
        const int type = news["ptype"].integer(), count = news["pnum"].integer();
        if (count > 0)
            PropDictMode::propIncrease(type, count);
        else
            PropDictMode::propReduce(type, -std::int64_t{count});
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
