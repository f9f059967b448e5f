#include "features/battle/LevelRiddle.h"

#include <memory>

#include "game/core/Prompts.h"
#include "game/model/Data_CommandRoom.h"
#include "game/model/UserInfoModel.h"
#include "game/net/Comm.h"
#include "game/rules/Ini_Rules.h"
#include "game/rules/Language.h"
#include "game/sheets/AnswerPanel.h"
#include "game/view/DialogLayer.h"
#include "game/view/GlobalNpcAlert.h"

namespace game {
namespace {

using kit::Value;

struct Meeting {
    int level = 0;
    std::function<void()> showResult;
    bool isAccepted = false;
    kit::Scope scope;
};

int asks = 0;  // the level whose beaten general has a riddle
std::unique_ptr<Meeting> meeting;

void end() {
    if (const auto ended = std::exchange(meeting, nullptr)) ended->showResult();
}

// Who has left the game to fight on by itself isn't kept. And the result comes also when the server is silent, or
// something has closed what stood before it.
void watch() {
    constexpr int SECOND = 1000, THINKS_IT_OVER = 20, PATIENCE = 5;
    kit::Scheduler::current().every(meeting->scope, SECOND, [seconds = 0, alone = 0]() mutable {
        const auto speaking = openDialogOf<NpcDialog>();
        alone = speaking || openDialogOf(AnswerPanel::ID) ? 0 : alone + 1;
        if (alone == PATIENCE) return end();
        if (++seconds == THINKS_IT_OVER && speaking && !meeting->isAccepted) speaking->onCancel();
    });
}

void speak(std::string message, std::string_view answer, const std::function<void()>& then,
           const std::function<void()>& otherwise) {
    if (!meeting) return;  // the field has been left meanwhile
    const int kind = Ini_Rules::ruleNpcTextDict().find(meeting->level)->nGen;
    const Rule_general_text& general = *Ini_Rules::ruleGeneralDict().find(kind);
    GlobalNpcAlert::show({.message = std::move(message),
                          .npcId = general.nHeadPic,
                          .npcName = general.strName,
                          .oklbl = Language::msg(answer),
                          .okHandler = then,
                          .cancelHandler = otherwise,
                          .isLate = [] { return !meeting; }});
}

void speak(std::string message, const std::function<void()>& then) {
    speak(std::move(message), "game_continue", then, then);
}

// That he has joined, and where he is found.
void welcome(const std::string& name, bool hasPlace) {
    GlobalMessage::showMsgOntop(
        Language::msg("zovadIziz_tips_5") + "\n" +
        (hasPlace ? Language::msg("embattle_error_4", name) : "阵中已满，" + name + "在中军帐的副将中候命。"));
}

void hearVerdict(int level, const Value& verdict) {
    const int result = verdict["result"].integer();
    std::function<void()> tell = [] { GlobalMessage::showMsgOntop(Language::msg("zovadIziz_tips_6")); };
    if (result == AnswerPanel::SOLVED)
        if (const Rule_general_text* general = Data_CommandRoom::newEmployee(verdict))
            tell = [general, hasPlace = verdict["status"].integer() > 0] { welcome(general->strName, hasPlace); };
    if (!meeting || meeting->level != level) return result == AnswerPanel::WRONG ? void() : tell();  // it comes late
    if (result == AnswerPanel::WRONG) return speak(Language::msg("zovadIziz_tips_3"), end);
    const auto goOn = [tell] { tell(), end(); };
    speak("恭喜，答对了。" + Ini_Rules::ruleNpcQuestion().find(level)->strExplain,
          [result, goOn] { result == AnswerPanel::SOLVED ? speak(Language::msg("zovadIziz_tips_2"), goOn) : goOn(); });
}

}  // namespace

void LevelRiddle::hear(const Value& news) {
    const int level = -news["question"].integer();  // the town's riddles have the same numbers, above zero
    if (level <= 0) return;
    if (news["result"].integer() == AnswerPanel::ASKS)
        asks = level;
    else
        hearVerdict(level, news);
}

bool LevelRiddle::offer(std::function<void()> showResult) {
    const int level = std::exchange(asks, 0);
    if (level != UserInfoModel::currentNpcType || UserInfoModel::isLearning()) return false;
    const auto riddle = AnswerPanel::ofLevel(
        level, [level](int answer) { server().sendCommand(NET_COMM_TOWER_QUESTION_ANSWER, -level, answer); });
    if (!riddle) return false;
    meeting = std::make_unique<Meeting>(level, std::move(showResult));
    watch();
    const auto accept = [riddle] {
        if (!meeting) return;
        meeting->isAccepted = true;
        openDialog(riddle);
    };
    speak(Language::msg("zovadIziz_tips_1"), "building_answer_question_for_challenge", accept, end);
    return true;
}

bool LevelRiddle::isOffered() {
    return meeting != nullptr;
}

void LevelRiddle::forget() {
    asks = 0;
    meeting.reset();
}

}  // namespace game
