#include "features/battle/LevelRiddle.h"

#include "game/model/UserInfoModel.h"
#include "game/net/Comm.h"
#include "game/rules/Ini_Rules.h"
#include "game/rules/Language.h"
#include "game/sheets/AnswerPanel.h"
#include "game/view/GlobalNpcAlert.h"

namespace game {
namespace {

void speak(std::string message, const std::function<void()>& then = {}) {
    const Rule_npc* level = Ini_Rules::ruleNpcTextDict().find(UserInfoModel::currentNpcType);
    const Rule_general_text* general = level ? Ini_Rules::ruleGeneralDict().find(level->nGen) : nullptr;
    if (!general) return;
    GlobalNpcAlert::show({.message = std::move(message),
                          .npcId = general->nHeadPic,
                          .npcName = general->strName,
                          .oklbl = Language::msg("game_continue"),
                          .okHandler = then,
                          .cancelHandler = then});
}

}  // namespace

void offerRiddle() {
    const int level = UserInfoModel::currentNpcType;
    const auto riddle = AnswerPanel::ofLevel(
        level, [level](int answer) { server().sendCommand(NET_COMM_TOWER_QUESTION_ANSWER, level, answer); });
    if (riddle) speak(Language::msg("zovadIziz_tips_1"), [riddle] { openDialog(riddle); });
}

void hearVerdict(const Value& verdict) {
    const Rule_npc_question* riddle = Ini_Rules::ruleNpcQuestion().find(UserInfoModel::currentNpcType);
    if (!riddle) return;
    if (verdict["result"].integer() != 1) return speak(Language::msg("zovadIziz_tips_3"));
    server().sendCommand(NET_COMM_GENERAL_INFO);
    speak("恭喜，答对了。" + riddle->strExplain, [] { speak(Language::msg("zovadIziz_tips_2")); });
}

}  // namespace game
