#include "features/town/TownNpcs.h"

#include <functional>

#include "game/core/Global.h"
#include "game/core/MenuType.h"
#include "game/core/Notifications.h"
#include "game/core/Prompts.h"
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
    {"town_npc_name_1", 10,  false, 600,  370, 15, -8},
    {"town_npc_name_2", 26,  true,  873,  353, 0, -17},
    {"town_npc_name_3", 4,   false, 1213, 375},
    {"town_npc_name_4", 103, false, 1635, 335},
    {"town_npc_name_5", 102, false, 1910, 350},
    {"town_npc_name_6", 13,  false, 2300, 340, -10},
};

const struct Offer {
    int npc;
    std::string_view message, answer;
    void (*act)();
} OFFERS[] = {
    {3, "town_npc_talk_3", "town_task_btn_3", [] { openDialog("Task"); }},
    {4, "town_npc_talk_4", "town_task_btn_4", [] { openDialog("TownEquipShopDialog"); }},
    {5, "town_npc_talk_5", "town_task_btn_5", [] { openDialog("TownGoldShopDialog"); }},
    {6, "town_npc_talk_6", "town_task_btn_6", [] { sendNotification(notify::SCENES_COMMAND, MenuType::COMPETE); }},
};
// clang-format on

void speak(int npc, Speech speech) {
    constexpr int LEADING = 12;
    speech.npcName = Language::msg(townNpc(npc).name);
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
    for (const Offer& offer : OFFERS)
        if (offer.npc == id)
            return speak(id, {.message = Language::msg(offer.message),
                              .npcId = townNpc(id).imgId,
                              .oklbl = Language::msg(offer.answer),
                              .okHandler = offer.act});
    offerAppraisal();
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
