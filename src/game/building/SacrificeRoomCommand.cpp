#include "game/building/SacrificeRoomCommand.h"

#include "game/building/BuildingQuesionModel.h"
#include "game/building/BuildingUpgrade.h"
#include "game/core/BattleGlobal.h"
#include "game/core/Notifications.h"
#include "game/core/ServerClock.h"
#include "game/model/PropDictMode.h"
#include "game/net/Comm.h"
#include "game/rules/Ini_Rules.h"
#include "game/rules/Language.h"
#include "game/rules/MathUtils.h"
#include "game/session/NetResultErrAlert.h"
#include "game/session/Say.h"
#include "game/widgets/TipTitleBar.h"

namespace game {
namespace {

using namespace BuildingQuesionModel;
using Shrine = SacrificeRoomCommand;

// The day's upgrade is used up, whatever we thought: the building that asked closes its own.
void closeUpgrade(int type) {
    UserInfoModel::vipBuildingUpTime = 0;
    const CityBuilding* building = BuildBuff::find(type);
    if (!building) return;
    if (!building->isShrine()) UserInfoModel::changeFirstUsed(building->level->key());
    sendNotification(notify::UPDATE_DIALOG, {}, building->dialog);
}

// What the answer cost: the first try at a riddle is free.
int paidFor(const Rule_building_question& riddle) {
    const auto [last, state] = currentBuildingQuestionInfo(riddle.nBuilding);
    const bool isFirst =
        (state == QuestionVo::RIGHT && last < riddle.nType) || (state == QuestionVo::OPEN && last == riddle.nType);
    return isFirst ? 0 : getCurrentQuestionMoney(riddle.nType);
}

void answeredRight(const Rule_building_question& riddle, int gold, int prop) {
    const int paid = paidFor(riddle);
    say("building_question_fail_reward_plus_gold", paid);
    updateBuildingQuestionInfo(riddle.nBuilding, {riddle.nType, QuestionVo::RIGHT});
    sendNotification(Shrine::SACRIFICEROOM_BUILDING_QUESTIONRESPONSE,
                     {{"taskid", riddle.nType}, {"gold", MathUtils::sum(gold, paid)}});
    sendNotification(Shrine::SACRIFICEROOM_BUILDING_QUESTION_CHECK);
    server().sendCommand(NET_COMM_BUILDING_INFO);
    PropDictMode::propIncrease(prop);
    UserInfoModel::gold += gold;
}

void answeredWrong(const Rule_building_question& riddle, int gold) {
    updateBuildingQuestionInfo(riddle.nBuilding, {riddle.nType, QuestionVo::WRONG});
    sendNotification(
        Shrine::SACRIFICEROOM_BUILDING_QUESTIONINFO,
        {{"index", -3}, {"questiontype", riddle.nType}, {"needGold", getCurrentQuestionMoney(riddle.nType)}});
    UserInfoModel::gold -= gold;
}

// The server says only how much silver changed hands, which tells a right answer from a wrong one.
void judged(const Value& reply) {
    const auto* riddle = Ini_Rules::ruleBuildingQuestion().find(reply["taskid"].integer());
    if (!riddle) return;
    const int gold = reply["gold"].integer();
    BattleGlobal::answerRight = gold != 0 && gold >= riddle->nGold - getCurrentQuestionMoney(riddle->nType);
    if (BattleGlobal::answerRight)
        answeredRight(*riddle, gold, reply["ptype"].integer());
    else
        answeredWrong(*riddle, gold);
}

void hearUpgrade(const Value& reply) {
    const int result = reply["result"].integer();
    if (result != 1) {
        const int refused = server().question()[0].integer();
        NetResultErrAlert::showErrAlert(result, Language::msg("building_up_full"));
        if (result == ErrorMsgConstant::JUSE_ONE_TODAY || result == ErrorMsgConstant::BUILDING_VIP_UPGRADED_TOP_LEVEL)
            closeUpgrade(refused ? refused : TipTitleBar::save_up_buliding_id());
        return;
    }
    const CityBuilding* building = BuildBuff::find(reply["build_type"].integer());
    if (!building) return;
    const int before = building->lv(), price = BuildingUpgrade::cost(*building);
    const int now = static_cast<int>(ServerClock::now() / 1000);
    BuildBuff::updataBuildLvAndBuff(building->type, reply["level"].integer(), now);
    if (!building->isShrine() && building->lv() > before) UserInfoModel::gold -= price;  // a shrine was paid in advance
    sendNotification(notify::CITYINSIDE_UPDATA);
    sendNotification(Shrine::SACRIFICEROOM_UPDATA, building->type);
}

void hearAnswer(const Value& reply) {
    enum { JUDGED = 1, ANSWERED_ALREADY = -147, LOW_LEVEL = -148, LAST_UNANSWERED = -149 };
    const auto* sent = Ini_Rules::ruleBuildingQuestion().find(server().question()[0].integer());
    const auto moveTo = [sent](int riddle, int state) {
        updateBuildingQuestionInfo(sent->nBuilding, {riddle, state});
        sendNotification(Shrine::SACRIFICEROOM_BUILDING_QUESTION_CHECK);
    };
    switch (reply["result"].integer()) {
        case JUDGED:
            return judged(reply);
        case ANSWERED_ALREADY:
            if (sent && sent->nType + 1 <= getCurrentBuildingLevelQuesionId(sent->nBuilding))
                moveTo(sent->nType + 1, QuestionVo::OPEN);
            else if (sent)
                moveTo(sent->nType, QuestionVo::RIGHT);
            return say("building_question_fail_answer_already");
        case LOW_LEVEL:
            return say("building_question_fail_low_level");
        case LAST_UNANSWERED:
            if (sent) moveTo(sent->nType - 1, QuestionVo::OPEN);
            return say("building_question_fail_last_quesion_unanswered");
    }
}

}  // namespace

SacrificeRoomCommand::SacrificeRoomCommand() {
    on(BUILDING_ANSWER_QUESSION, [](const Value& answer) {
        server().ask(NET_COMM_BUILDING_ANSWER_QUESTION, {answer[0], answer[1]});
    });
    on(NET_COMM_BUILDING_UPGRADE, hearUpgrade);
    on(NET_COMM_BUILDING_ANSWER_QUESTION, hearAnswer);
}

}  // namespace game
