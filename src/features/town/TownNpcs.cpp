#include "features/town/TownNpcs.h"

#include <functional>

#include "game/core/Global.h"
#include "game/core/MenuType.h"
#include "game/core/Notifications.h"
#include "game/model/PropDictMode.h"
#include "game/model/UserInfoModel.h"
#include "game/net/Comm.h"
#include "game/rules/Ini_Rules.h"
#include "game/rules/Language.h"
#include "game/rules/MathUtils.h"
#include "game/session/Appraisal.h"
#include "game/session/Say.h"
#include "game/sheets/AnswerPanel.h"
#include "game/view/GlobalNpcAlert.h"

namespace game {
namespace {

constexpr int STRATEGIST = 2, SCHOLAR = 126;  // who he is, and his picture

// clang-format off
constexpr TownNpc NPCS[TOWN_NPCS] = {
    {10,  false, 600,  370, 15, -8},
    {26,  true,  873,  353, 0, -17},
    {4,   false, 1213, 375, 0, 0, [] { openDialog("Task"); }},
    {103, false, 1635, 335, 0, 0, [] { openDialog("TownEquipShopDialog"); }},
    {102, false, 1910, 350, 0, 0, [] { openDialog("TownGoldShopDialog"); }},
    {13,  false, 2300, 340, -10, 0, [] { sendNotification(notify::SCENES_COMMAND, MenuType::COMPETE); }},
};
// clang-format on

// One of the texts that each of them has.
std::string textOf(int npc, std::string_view text) {
    return Language::msg(std::string(text) + std::to_string(npc));
}

void speak(int npc, Speech speech) {
    constexpr int LEADING = 12;
    speech.npcName = textOf(npc, "town_npc_name_");
    speech.leading = LEADING;
    speech.isLate = [] { return Global::CURRENT_SCENE != MenuType::TOWN; };
    GlobalNpcAlert::show(std::move(speech));
}

void offerAppraisal() {
    constexpr int APPRAISER = 1, PICTURE = 10, MYSTERY = 27, LESSON = 3;
    const int boxes = PropDictMode::count(MYSTERY);
    if (boxes == 0) return speak(APPRAISER, {.message = Language::msg("town_npc_talk_1_1"), .npcId = PICTURE});
    speak(APPRAISER, {.message = Language::msg("town_npc_talk_1", boxes),
                      .npcId = PICTURE,
                      .oklbl = Language::msg("town_task_btn_1"),
                      .okHandler = appraise,
                      .newerId = LESSON});
}

// He has a riddle each day. It waits until he has spoken, and nobody has to hear it: a server that has none is silent.
void consult() {
    const bool isBusy = openDialogOf<NpcDialog>() != nullptr;
    questionInfo();
    if (!isBusy && !UserInfoModel::isLearning()) server().sendCommand(NET_COMM_TOWER_QUESTION_INFO);
}

void offerRiddle(int number) {
    const auto before = frontDialog();
    const bool isElsewhere = Global::CURRENT_SCENE != MenuType::TOWN || (before && before->id != NpcDialog::ID);
    if (isElsewhere) return;
    speak(STRATEGIST, {.message = Language::msg("town_npc_talk_2", "三国故事第" + std::to_string(number) + "题"),
                       .npcId = SCHOLAR,
                       .oklbl = Language::msg("building_answer_question_for_challenge"),
                       .okHandler = [number] { openDialog(AnswerPanel::ofTown(number)); }});
}

// Not over the words that he is just saying.
void sayAfterwards(std::string_view text) {
    static kit::Scope talk;
    talk.end();
    const auto speaking = openDialogOf<NpcDialog>();
    if (!speaking) return say(text);
    speaking->on(NpcDialog::CLOSE, talk, [text](const kit::Event&) { say(text); });
}

void reward(const Rule_tower_question& riddle) {
    UserInfoModel::gold += riddle.nGold;
    PropDictMode::propIncrease(riddle.nProp);
    GlobalMessage::showMsgOntop(Language::msg("building_question_answer_right"));  // not over his words
    sendNotification("TOWN_QUESTION_ANSWER", riddle.nType);
}

}  // namespace

const TownNpc& townNpc(int id) {
    return NPCS[id - 1];
}

void talkTo(int id) {
    if (id == STRATEGIST) return consult();
    const TownNpc& npc = townNpc(id);
    if (!npc.offer) return offerAppraisal();
    speak(id, {.message = textOf(id, "town_npc_talk_"),
               .npcId = npc.imgId,
               .oklbl = textOf(id, "town_task_btn_"),
               .okHandler = npc.offer});
}

void questionInfo() {
    const auto& lines = Ini_Rules::ruleZhugeliangTalk();
    const int one = std::uniform_int_distribution<>(1, static_cast<int>(lines.size()))(MathUtils::dice());
    if (const Rule_talk* line = lines.find(one)) speak(STRATEGIST, {.message = line->strIntro, .npcId = SCHOLAR});
}

void questionAnswer(int question) {
    constexpr int PRAISES = 23, IN_THE_CORNER = 2;
    const Rule_tower_question* riddle = Ini_Rules::ruleTownQuestion().find(question);
    if (!riddle) return;
    const auto reward = [riddle] {
        say("task_encourage", riddle->nGold, Ini_Rules::rulePropDict().nameOf(riddle->nProp), 1);
    };
    const auto praise = [reward] {
        speak(STRATEGIST, {.message = Language::msg("town_npc_talk_2_4"),
                           .npcId = PRAISES,
                           .oklbl = Language::msg("task_getReward"),
                           .okHandler = reward,
                           .cancelHandler = reward});
    };
    speak(STRATEGIST, {.message = riddle->strExplain,
                       .npcId = SCHOLAR,
                       .oklbl = Language::msg("game_continue"),
                       .okHandler = praise,
                       .cancelHandler = praise,
                       .position = IN_THE_CORNER});
}

void hearOfRiddle(const kit::Value& news) {
    const int result = news["result"].integer();
    if (result == AnswerPanel::TOMORROW) return sayAfterwards("town_npc_talk_2_3");
    if (result == AnswerPanel::NO_MORE) return sayAfterwards("town_npc_talk_2_6");
    const Rule_tower_question* riddle = Ini_Rules::ruleTownQuestion().find(news["question"].integer());
    if (!riddle) return;  // a beaten general's
    if (result == AnswerPanel::ASKS) return offerRiddle(riddle->nType);
    if (result == AnswerPanel::SOLVED) return reward(*riddle);
    speak(STRATEGIST, {.message = Language::msg("town_npc_talk_2_5") + "此题明日可以再答。", .npcId = SCHOLAR});
}

}  // namespace game
