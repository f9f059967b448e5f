#include "features/town/TownNpcs.h"

#include <functional>

#include "game/core/Global.h"
#include "game/core/MenuType.h"
#include "game/core/Notifications.h"
#include "game/model/PropDictMode.h"
#include "game/rules/Ini_Rules.h"
#include "game/rules/Language.h"
#include "game/rules/MathUtils.h"
#include "game/session/Appraisal.h"
#include "game/session/Say.h"
#include "game/view/GlobalNpcAlert.h"

namespace game {
namespace {

constexpr int STRATEGIST = 2;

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

}  // namespace

const TownNpc& townNpc(int id) {
    return NPCS[id - 1];
}

void talkTo(int id) {
    if (id == STRATEGIST) return questionInfo();
    const TownNpc& npc = townNpc(id);
    if (!npc.offer) return offerAppraisal();
    speak(id, {.message = textOf(id, "town_npc_talk_"),
               .npcId = npc.imgId,
               .oklbl = textOf(id, "town_task_btn_"),
               .okHandler = npc.offer});
}

void questionInfo() {
    constexpr int PICTURE = 126;
    const auto& lines = Ini_Rules::ruleZhugeliangTalk();
    const int one = std::uniform_int_distribution<>(1, static_cast<int>(lines.size()))(MathUtils::dice());
    if (const Rule_talk* line = lines.find(one)) speak(STRATEGIST, {.message = line->strIntro, .npcId = PICTURE});
}

void questionAnswer(int question) {
    constexpr int EXPLAINS = 126, PRAISES = 23, IN_THE_CORNER = 2;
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
                       .npcId = EXPLAINS,
                       .oklbl = Language::msg("game_continue"),
                       .okHandler = praise,
                       .cancelHandler = praise,
                       .position = IN_THE_CORNER});
}

}  // namespace game
