/*
 * Carries upgrades of buildings and answers to riddles to the server and works in its replies. A
 * local notification goes out as a network command, and the reply reaches a handler here under
 * that command's name, which updates the building or the riddle before it tells the views. The id
 * of the riddle last sent is kept from sending to reply, because refusals are worked out from it.
 * A judged answer ends in answeredRight() or answeredWrong(), which settle the riddle's state and
 * the player's gold.
 */
#include "game/shrine/SacrificeRoomCommand.h"

#include "game/core/BattleGlobal.h"
#include "game/core/Notices.h"
#include "game/model/BuildBuff.h"
#include "game/model/Names.h"
#include "game/model/PropDictMode.h"
#include "game/net/Comm.h"
#include "game/rules/Ini_Rules.h"
#include "game/rules/Language.h"
#include "game/session/NetResultErrAlert.h"
#include "game/shrine/BuildingQuesionModel.h"
#include "game/shrine/SacrificeRoom.h"
#include "game/view/DialogLayer.h"

namespace game {
namespace {

// The day's upgrade is used up, whatever we thought: the open workshop closes its own.
void closeUpgrade() {
    UserInfoModel::vipBuildingUpTime = 0;
    for (const CityBuilding& building : BuildBuff::buildings()) {
        if (building.isShrine() || !openDialogOf(building.dialog)) continue;
        UserInfoModel::changeFirstUsed(building.level->key());
        sendNotification(notify::UPDATE_DIALOG, Value::list({SacrificeRoomCommand::BUILDING_REVISE, building.lv()}),
                         building.dialog);
    }
}

}  // namespace

SacrificeRoomCommand::SacrificeRoomCommand() {
    static constexpr int STABLE = 2, PET_SHRINE = 6;
    on(HORSE_BUDING_LV_UP, [](const Value&) { Comm::instance().sendCommand(NET_COMM_BUILDING_UPGRADE, STABLE); });
    on(GOD_PET_BUDING_LV_UP, [](const Value&) { Comm::instance().sendCommand(NET_COMM_BUILDING_UPGRADE, PET_SHRINE); });
    on(BUILDING_ANSWER_QUESSION, [](const Value& answer) {
        // Kept before sending, since the handler of the reply finds the riddle's building by it.
        currentAnswerQuestionId = answer[0].integer();
        Comm::instance().sendCommand(NET_COMM_BUILDING_ANSWER_QUESTION, answer[0], answer[1]);
    });
    on(NET_COMM_BUILDING_UPGRADE, &SacrificeRoomCommand::onNET_COMM_BUILDING_UPGRADE);
    on(NET_COMM_BUILDING_ANSWER_QUESTION, &SacrificeRoomCommand::onNET_COMM_BUILDING_ANSWER_QUESTION);
}

// Only a result of 1 changes a level; two of the refusals also close the day's upgrade.
void SacrificeRoomCommand::onNET_COMM_BUILDING_UPGRADE(const Value& reply) {
    const int result = reply["result"].integer();
    if (result != 1) {
        NetResultErrAlert::showErrAlert(result, Language::msg("building_up_full"));
        if (result == ErrorMsgConstant::JUSE_ONE_TODAY || result == ErrorMsgConstant::BUILDING_VIP_UPGRADED_TOP_LEVEL)
            closeUpgrade();
        return;
    }
    const CityBuilding* building = BuildBuff::find(reply["build_type"].integer());
    if (!building) return;
    if (!building->isShrine()) UserInfoModel::changeFirstUsed(building->level->key());
    // The level goes into the model before the notices, so that a view redrawn by them can find
    // the new one.
    BuildBuff::updataBuildLvAndBuff(building->type, reply["level"].integer());
    sendNotification(notify::CITYINSIDE_UPDATA);
    if (building->isShrine()) sendNotification(SacrificeRoomMediator::SACRIFICEROOM_UPDATA);
}

void SacrificeRoomCommand::onNET_COMM_BUILDING_ANSWER_QUESTION(const Value& reply) {
    enum { JUDGED = 1, ANSWERED_ALREADY = -147, LOW_LEVEL = -148, LAST_UNANSWERED = -149 };
    const auto* sent = Ini_Rules::ruleBuildingQuestion().find(currentAnswerQuestionId);
    // Files the state under the building of the riddle that was sent. If the rules don't know that
    // riddle, only the check goes out.
    const auto moveTo = [sent](int riddle, int state) {
        if (sent) BuildingQuesionModel::updateBuildingQuestionInfo(sent->nBuilding, {riddle, state});
        sendNotification(SacrificeRoomMediator::SACRIFICEROOM_BUILDING_QUESTION_CHECK);
    };
    switch (reply["result"].integer()) {
        case JUDGED: {
            const auto* riddle = Ini_Rules::ruleBuildingQuestion().find(reply["taskid"].integer());
            if (!riddle) return;
            const int gold = reply["gold"].integer();
            const int price = BuildingQuesionModel::getCurrentQuestionMoney(riddle->nType);
            // The verdict is read from the gold: 0 is wrong, and so is less than the reward minus
            // the price. With nGold 100 and a price of 20, 80 is right and 79 wrong.
            BattleGlobal::answerRight = gold != 0 && gold >= riddle->nGold - price;
            return BattleGlobal::answerRight ? answeredRight(reply) : answeredWrong(reply);
        }
        case ANSWERED_ALREADY:
            moveTo(currentAnswerQuestionId, QuestionVo::RIGHT);
            return GlobalMessage::showMsg(Language::msg("building_question_fail_answer_already"));
        case LOW_LEVEL:
            return GlobalMessage::showMsg(Language::msg("building_question_fail_low_level"));
        case LAST_UNANSWERED:
            // The riddle before is opened instead: after sending 12 it is 11, filed under the
            // building of 12.
            moveTo(currentAnswerQuestionId - 1, QuestionVo::OPEN);
            return GlobalMessage::showMsg(Language::msg("building_question_fail_last_quesion_unanswered"));
    }
}

void SacrificeRoomCommand::answeredRight(const Value& reply) {
    const int riddle = reply["taskid"].integer(), gold = reply["gold"].integer();
    const int building = Ini_Rules::ruleBuildingQuestion().find(riddle)->nBuilding;
    // Must be read before the update below overwrites it: WRONG here means that this try had a
    // price.
    const QuestionVo before = BuildingQuesionModel::currentBuildingQuestionInfo(building);
    const bool isRetry = before.currentQuestionAnswerState == QuestionVo::WRONG;
    const int paid = isRetry ? BuildingQuesionModel::getCurrentQuestionMoney(riddle) : 0;
    GlobalMessage::showMsg(Language::msg("building_question_fail_reward_plus_gold", paid));
    BuildingQuesionModel::updateBuildingQuestionInfo(building, {riddle, QuestionVo::RIGHT});
    // On a retry the price is added back for the view, while the balance grows by the reply's gold
    // alone. With 80 and a price of 20 the view hears 100 and the player gains 80.
    sendNotification(SacrificeRoomMediator::SACRIFICEROOM_BUILDING_QUESTIONRESPONSE,
                     Value::object({{"taskid", riddle}, {"gold", gold + paid}}));
    sendNotification(SacrificeRoomMediator::SACRIFICEROOM_BUILDING_QUESTION_CHECK);
    Comm::instance().sendCommand(NET_COMM_BUILDING_INFO);
    PropDictMode::propIncrease(reply["ptype"].integer());
    UserInfoModel::gold += gold;
}

// Leaves the riddle WRONG, by which answeredRight() later knows a retry. The view hears the price
// of another try, but the balance falls by the reply's gold, which may be 0.
void SacrificeRoomCommand::answeredWrong(const Value& reply) {
    const int riddle = reply["taskid"].integer();
    BuildingQuesionModel::updateBuildingQuestionInfo(Ini_Rules::ruleBuildingQuestion().find(riddle)->nBuilding,
                                                     {riddle, QuestionVo::WRONG});
    sendNotification(SacrificeRoomMediator::SACRIFICEROOM_BUILDING_QUESTIONINFO,
                     Value::object({{"index", -3},
                                    {"questiontype", riddle},
                                    {"needGold", BuildingQuesionModel::getCurrentQuestionMoney(riddle)}}));
    UserInfoModel::gold -= reply["gold"].integer();
}

}  // namespace game
