#include <algorithm>

#include "features/command_room/CommandRoomCommand.h"
#include "features/command_room/Offers.h"
#include "game/core/CClog.h"
#include "game/core/Global.h"
#include "game/core/MenuType.h"
#include "game/core/Notifications.h"
#include "game/core/Prompts.h"
#include "game/model/ARMModel.h"
#include "game/model/CommandRoom.h"
#include "game/model/ConstantGlobal.h"
#include "game/model/Data_CommandRoom.h"
#include "game/model/PropDictMode.h"
#include "game/model/UserInfoModel.h"
#include "game/net/Comm.h"
#include "game/rules/Ini_Rules.h"
#include "game/rules/Language.h"
#include "game/rules/MathUtils.h"
#include "game/session/Say.h"
#include "game/view/Dialog.h"
#include "game/view/MusicPlayer.h"

namespace game {
namespace {

constexpr int PEARL = ConstantGlobal::PROP_LINGZHU, KEY = ConstantGlobal::PROP_LJ;
constexpr int NO_PLACE = -50;

GeneralPtr generalOf(const Value& reply) {
    return GeneralArrModel::getGeneralById(reply["gid"].integer());
}

void redraw(std::string_view dialog, const Value& news = {}) {
    sendNotification(notify::UPDATE_DIALOG, news, dialog);
}

// News for a general's page, which then draws only that part anew.
Value partOf(const char* type) {
    return Value::list({{{"type", type}}});
}

// ---- the formation

void setFormation(const Value& reply) {
    if (reply["formation_type"].integer() != ConstantGlobal::FORMATION_TYPE_1) return;
    CClog("general", "CommandRoomCommand", "布阵成功");
    UserInfoModel::generalFormation.assign(UserInfoModel::PLACES, 0);
    for (const Value& one : reply["arr"].items()) UserInfoModel::place(one["pos"].integer(), one["gid"].integer());
    UserInfoModel::lineUp();
}

void work(const Value& reply) {
    UserInfoModel::place(reply["pos"].integer(), reply["gid"].integer());
    UserInfoModel::lineUp();
    std::ranges::stable_partition(UserInfoModel::generalQueue, [](int id) { return id == UserInfoModel::genCaptain; });
}

void rest(const Value& reply) {
    const int gid = reply["gid"].integer();
    std::ranges::replace(UserInfoModel::generalFormation, gid, 0);
    std::erase(UserInfoModel::generalQueue, gid);
}

void openPlace(const Value&) {
    MathUtils::raise(UserInfoModel::general_num, 1);
    UserInfoModel::generalFormation.push_back(0);
    closeDialog("EmbattleIntroDialog");
}

// ---- levels

// The first levels follow each other by themselves while experience lasts.
bool askedForNextLevel(const GeneralData& general) {
    constexpr int BY_HAND = 9;
    if (general.nLv >= BY_HAND || general.lastExperience < general.nTotalExp) return false;
    server().ask(NET_COMM_GENERAL_UPGRADE, {general.nId, 0});
    return true;
}

void raiseLevel(const Value& reply) {
    MusicPlayer::playEffect("levelUp");
    const GeneralPtr general = generalOf(reply);
    if (!general) return;
    MathUtils::raise(general->nLv, 1);
    general->lastExperience = reply["experience"].integer();
    general->Force = reply["force"].integer(), general->Defend = reply["defend"].integer();
    general->Power = reply["power"].integer(), general->Speed = reply["speed"].integer();
    Data_CommandRoom::setNextLevels(*general);
}

// "消耗3元宝,500银子 1灵珠,": empty when it was free.
std::string costText(const Value& reply) {
    const int silver = reply["gold"].integer(), ingots = reply["money"].integer(), pearls = reply["pnum"].integer();
    std::string text;
    if (ingots > 0) text += std::to_string(ingots) + Language::msg("town_money");
    if (ingots > 0 && silver > 0) text += ",";
    if (silver > 0) text += MathUtils::numToDotString(silver) + Language::msg("town_lbl_gold");
    if (pearls > 0) text += " " + std::to_string(pearls) + Ini_Rules::rulePropDict().find(PEARL)->strName;
    return text.empty() ? "" : Language::msg("general_up_use") + text + ",";
}

void redrawLevels() {
    redraw("LvUpDialog");
    redraw("CardView");
}

void levelRaised(const Value& reply) {
    const GeneralPtr general = generalOf(reply);
    if (!general) return;
    Data_CommandRoom::dataUpAdd(general->nId);
    if (askedForNextLevel(*general)) return;
    redrawLevels();
    if (Global::CURRENT_SCENE == MenuType::COMMAND)
        GlobalMessage::showMsg(costText(reply) + Language::msg("general_up_success", general->strName));
}

void levelRefused(int result) {
    constexpr int NO_EXPERIENCE = -26;
    redrawLevels();
    if (result == NO_EXPERIENCE && Global::CURRENT_SCENE == MenuType::COMMAND) say("general_lv_0");
}

void gainExperience(const Value& reply) {
    const GeneralPtr general = generalOf(reply);
    const int type = reply["ptype"].integer();
    const Rule_prop* item = Ini_Rules::rulePropDict().find(type);
    PropDictMode::propReduce(type);
    if (!general || !item) return;
    const int experience = std::atoi(item->strOutput.c_str());
    Data_CommandRoom::setNextLevels(*general);
    MathUtils::raise(general->lastExperience, experience);
    say("use_exp_tips", item->strName, MathUtils::numToDotString(experience));
    redraw("LvUpDialog");
    if (!askedForNextLevel(*general)) Data_CommandRoom::dataUpAdd(general->nId);
}

// ---- soaring

void soar(const Value& reply) {
    for (const Value& given : reply["arr"].items()) Data_CommandRoom::loseGeneral(given["gid"].integer());
    CommandRoom::forgetPicks();
    const GeneralPtr general = generalOf(reply);
    if (!general) return;
    CommandRoom::oldflyLv = std::exchange(general->flyLv, reply["fly_level"].integer());
    general->flyExp = reply["fly_experience"].integer();
    general->flyForce = reply["fly_force"].integer(), general->flyDefend = reply["fly_defend"].integer();
    general->flyPower = reply["fly_power"].integer(), general->flySpeed = reply["fly_speed"].integer();
    general->nTotalFlyExp = strengthToSoar(general->rule(), general->flyLv);  // at the top, too
}

void soared(const Value& reply) {
    constexpr const char* GAINS[] = {"force", "defend", "power", "speed"};  // by fly_type, from 1
    Value news = {{"gid", reply["gid"]}};
    for (int i = 0; i < 4; ++i) {
        int gain = 0;
        for (const Value& given : reply["arr"].items())
            if (given["fly_type"].integer() == i + 1) MathUtils::raise(gain, given["attr"].integer());
        news.set(GAINS[i], gain);
    }
    Data_CommandRoom::dataUpAdd(reply["gid"].integer());
    openDialog("FlySuccessDialog", news);
    redraw("GeneralFlyDialog");
    redraw("CardView");
}

// ---- names, soldiers, healing, new generals

void rename(const Value& reply) {
    if (const GeneralPtr general = generalOf(reply)) general->strName = reply["name"].text();
    if (reply["money"].integer() == 0) PropDictMode::propReduce(ConstantGlobal::PROP_GAIMING);
}

// His soldiers so far go back to the barracks.
void lead(const Value& reply) {
    const int type = reply["armtype"].integer(), count = reply["armnum"].integer();
    const GeneralPtr general = generalOf(reply);
    ARMModel& barracks = ARMModel::getInstance();
    if (ArmVo* soldiers = barracks.getARMInfoForType(type)) MathUtils::raise(soldiers->have_num, -std::int64_t{count});
    if (!general) return;
    if (ArmVo* soldiers = barracks.getARMInfoForType(general->oldArmType))
        MathUtils::raise(soldiers->have_num, general->oldArmNums);
    general->armynums = general->oldArmNums = count;
    general->armyType = general->oldArmType = type;
}

void setHealingOrder(const Value&) {
    const Value& order = server().question()[0];
    if (!order.isList()) return;
    UserInfoModel::bloodProp.clear();
    for (const Value& item : order.items()) UserInfoModel::bloodProp.push_back(item.integer());
}

void welcome(const Value& reply) {
    const int silver = reply["gold"].integer();  // where there is none, he was paid in ingots
    if (silver > 0)
        UserInfoModel::gold -= silver;
    else
        UserInfoModel::money -= reply["money"].integer();
    const Rule_general_text* rule = Data_CommandRoom::newEmployee(reply);
    if (!rule) return;
    Offers::sold(Offers::GENERAL, rule->nType);
    GlobalMessage::showMsg("购买武将【" + rule->strName + "】成功");
}

}  // namespace

const std::vector<ReplyRow> GENERAL_REPLIES = {
    {.id = NET_COMM_GENERAL_FORMATION,
     .change = setFormation,
     .refusals = {{ReplyRow::OTHERS, "embattle_tips_1"}},
     .redraws = {"EmbattleDialog"},
     .then = [](const Value&) { sendNotification("TOWN_CHANGE_ASSIST"); },
     .logged = {{"general", "布阵失败", LogLine::REFUSED}}},
    {.id = NET_COMM_GENERAL_WORK,
     .change = work,
     .said = "generalWork_scusses",
     .refusals = {{NO_PLACE, "commandingroom_noGeneralPos"}},
     .redraws = {"CardView", "EmbattleDialog"},
     .logged = {{"general", "武将上岗成功", 1}, {"general", "武将卡位满", NO_PLACE}}},
    {.id = NET_COMM_GENERAL_FREE,
     .change = rest,
     .said = "generalFree_scusses",
     .redraws = {"CardView", "EmbattleDialog"},
     .logged = {{"general", "general free scusses", 1}, {"general", "武将卡位满", NO_PLACE}}},
    {.id = NET_COMM_GENERAL_UPGRADE,
     .change = raiseLevel,
     .paid = PEARL,
     .refusals = {{-26, ""}},
     .failed = "general_up_fail",
     .then = levelRaised,
     .refused = levelRefused},
    {.id = NET_COMM_USE_EXP_PROP, .change = gainExperience},
    {.id = NET_COMM_GENERAL_CHANGE_NAME,
     .change = rename,
     .paid = ReplyRow::COINS,
     .said = "rename_message_5",
     .refusals = {{-10, "town_lbl_resTradeItem5"}, {ReplyRow::OTHERS, "rename_message_6"}},
     .redraws = {"EmbattleDialog", "CardView"},
     .then = [](const Value&) { redraw("GeneralDialog", partOf("rename")); }},
    {.id = NET_COMM_GENERAL_FLY,
     .change = soar,
     .paid = PEARL,
     .refusals = {{ReplyRow::OTHERS, "fly_message_17"}},
     .then = soared,
     .logged = {{"net", "飞升成功!", 1}}},
    {.id = NET_COMM_BLOOD_PROP_SEQ,
     .change = setHealingOrder,
     .refusals = {{ReplyRow::OTHERS, "blood_message_5"}},
     .then = [](const Value&) { redraw("GeneralDialog", partOf("blood")); }},
    {.id = NET_COMM_GENERAL_HOLE,
     .change = openPlace,
     .paid = KEY,
     .said = "unlock_success",
     .refusals = {{ReplyRow::OTHERS, "unlock_fail"}},
     .redraws = {"EmbattleDialog"}},
    {.id = NET_COMM_GENERAL_ACTIVE_ARM,
     .change =
         [](const Value& reply) {
             if (const GeneralPtr general = generalOf(reply)) MathUtils::raise(general->arm_num, 1);
         },
     .paid = ReplyRow::COINS,
     .said = "unlock_success",
     .refusals = {{ReplyRow::OTHERS, "unlock_fail"}},
     .redraws = {"GeneralDialog"}},
    {.id = NET_COMM_GENERAL_ARM,
     .change = lead,
     .refusals = {{ReplyRow::OTHERS, "army_mess_6"}},
     .redraws = {"GeneralDialog"},
     .logged = {{"net", "兵种佩戴失败!", LogLine::REFUSED}}},
    {.id = NET_COMM_GENERAL_BUY,
     .change = welcome,
     .redraws = {"EmbattleDialog"},
     .logged = {{"debug", "购买武将返回类型{0}"}, {"debug", "购买失败 失败类型{0}", LogLine::REFUSED}}},
};

}  // namespace game
