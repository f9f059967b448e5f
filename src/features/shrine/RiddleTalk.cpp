/*
 * Leads the player through a shrine's riddle by talks. dare(), again() and wrong() lead to
 * offer(), whose consent opens a BuildingAnswerPanel; the panel sends the answer to
 * SacrificeRoomCommand. right() shows the explanation and then praise(), while toldWrong() and
 * toldRight() just leave a message. A number without a riddle in the rules brings up no talk.
 * Riddles are passed on as references or pointers into the rules, which must outlive the dialogs
 * and callbacks.
 */
#include "features/shrine/RiddleTalk.h"

#include "game/building/SacrificeRoomCommand.h"
#include "game/model/UserInfoModel.h"
#include "game/rules/Ini_Rules.h"
#include "game/session/ChatCommunicatorProxy.h"
#include "game/session/Say.h"
#include "game/sheets/AnswerPanel.h"
#include "game/view/GlobalNpcAlert.h"

namespace game {

// A riddle of a shrine. The player may also ask everybody for help, and answer another time.
class BuildingAnswerPanel : public AnswerPanel {
public:
    // The answer is sent by a callback that holds the riddle itself and not the panel.
    explicit BuildingAnswerPanel(const Rule_building_question& riddle)
        : AnswerPanel("BuildingAnswerPanel", riddleOf(riddle, riddle.nType, atlasOf(riddle.nType)),
                      [&riddle](int answer) {
                          sendNotification(SacrificeRoomCommand::SACRIFICEROOM_COMMAND,
                                           Value::list({riddle.nType, answer}),
                                           SacrificeRoomCommand::BUILDING_ANSWER_QUESSION);
                      }),
          riddle_(riddle) {}

protected:
    void construct() override {
        constexpr std::string_view CHAT = "CHAT_MEDIATOR";  // who takes the call for help
        AnswerPanel::construct();
        // Without a chat mediator isHeard is false, as nobody would take the call.
        sheet_.change({{"isForAll", true}, {"isHeard", AppFacade::getInstance().retrieveMediator(CHAT) != nullptr}});
        sheet_.on("help", [this] { sendHelpInfoToChat(); });
    }

private:
    void sendHelpInfoToChat() {
        // The panel stays open when no call may be made now.
        if (!ChatCommunicatorProxy::mayCall()) return;
        sendNotification("SEND_WORD_MES", {{"title", UserInfoModel::strNickName},
                                           {"msg", Language::msg("building_show_help_msg_content", riddle_.strTitle)},
                                           {"teamId", -1}});
        say("building_show_help_msg_success");
        onClose();
    }

    const Rule_building_question& riddle_;
};

namespace {

constexpr int SCHOLAR = 126, ADVISER = 23;  // who speaks
constexpr int LEADING = 12;

bool isPayable(int silver) {
    // Having exactly the sum is enough. On too little this tells the player itself, so callers
    // just stop.
    if (silver <= UserInfoModel::gold) return true;
    say("building_question_fail_for_less_money");
    return false;
}

// `silver`: for the answer. He may have spent it by the time he agrees.
void offer(const Rule_building_question& riddle, std::string message, std::string_view answer, int silver = 0) {
    GlobalNpcAlert::show({.message = std::move(message),
                          .npcId = SCHOLAR,
                          .oklbl = Language::msg(answer),
                          .okHandler =
                              [&riddle, silver] {
                                  // The silver is checked here and not taken; from dare() it is 0.
                                  if (isPayable(silver)) openDialog(std::make_shared<BuildingAnswerPanel>(riddle));
                              },
                          .leading = LEADING});
}

// The text in before goes in front of the price, which is how wrong() puts its verdict and the
// offer in one talk.
void sayPrice(int number, int silver, const std::string& before) {
    if (const auto* riddle = Ini_Rules::ruleBuildingQuestion().find(number))
        offer(*riddle, before + Language::msg("building_question_error_tips", silver), "building_answer_question_again",
              silver);
}

std::string rewardOf(const Rule_building_question& riddle, int gold) {
    return Language::msg("building_question_reward_info", gold, Ini_Rules::rulePropDict().nameOf(riddle.nProp), 1);
}

void praise(const Rule_building_question& riddle, int gold) {
    // Both buttons run this, so the reward is told even to one who cancels. It shows a message and
    // books nothing.
    const auto take = [&riddle, gold] { GlobalMessage::showMsg(rewardOf(riddle, gold)); };
    GlobalNpcAlert::show({.message = Language::msg("town_npc_talk_2_4"),
                          .npcId = ADVISER,
                          .oklbl = Language::msg("task_getReward"),
                          .okHandler = take,
                          .cancelHandler = take,
                          .leading = LEADING});
}

}  // namespace

void RiddleTalk::dare(int number) {
    if (const auto* riddle = Ini_Rules::ruleBuildingQuestion().find(number))
        offer(*riddle, Language::msg("town_npc_talk_2", riddle->strTitle), "building_answer_question_for_challenge");
}

void RiddleTalk::again(int number, int needGold) {
    // Checked before the offer as well, so one who can't pay gets the refusal and no talk.
    if (isPayable(needGold)) sayPrice(number, needGold, "");
}

void RiddleTalk::wrong(int number, int needGold) {
    sayPrice(number, needGold, Language::msg("town_npc_talk_2_5") + "\n");
}

void RiddleTalk::toldWrong() {
    say("town_npc_talk_2_5");
}

void RiddleTalk::toldRight(int number, int rewardGold) {
    // Verdict and reward share one message here; right() spreads them over several talks.
    if (const auto* riddle = Ini_Rules::ruleBuildingQuestion().find(number))
        GlobalMessage::showMsg(Language::msg("building_question_answer_right") + "\n" + rewardOf(*riddle, rewardGold));
}

void RiddleTalk::right(int number, int rewardGold) {
    const auto* riddle = Ini_Rules::ruleBuildingQuestion().find(number);
    // Checked before the verdict, so an unknown number says nothing at all.
    if (!riddle) return;
    say("building_question_answer_right");
    // Captures the pointer and the sum by value, as the talk may outlast this call. Cancelling
    // leads on to praise() too.
    const auto next = [riddle, rewardGold] { praise(*riddle, rewardGold); };
    GlobalNpcAlert::show({.message = riddle->strExplain,
                          .npcId = SCHOLAR,
                          .oklbl = Language::msg("game_continue"),
                          .okHandler = next,
                          .cancelHandler = next,
                          .position = 2});
}

}  // namespace game
