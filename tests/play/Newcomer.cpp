#include "Newcomer.h"

#include "features/tutorial/Lesson.h"
#include "game/battle_hud/ResultPanelBase.h"
#include "game/core/Global.h"
#include "game/core/MenuType.h"
#include "game/model/UserInfoModel.h"
#include "game/sheets/AnswerPanel.h"
#include "game/view/GlobalNpcAlert.h"
#include "kit/controls/Alert.h"

using namespace game;

namespace {

// What he is to learn now, as the tutorial counts it.
std::string lessons() {
    const int stage = UserInfoModel::passRoundNpcType;
    std::string due;
    for (const auto& [id, lesson] : Lesson::all())
        if (lesson.trigLevel <= stage && !NewerArrModel::isLearnt(id) &&
            std::ranges::all_of(lesson.after, NewerArrModel::isLearnt))
            due += std::to_string(id) + " ";
    return due;
}

}  // namespace

void Newcomer::act() {
    constexpr int PATIENCE = 20, CIRCLE = 120, LONGEST_BATTLE = 600;
    const std::string learnt = UserInfoModel::newer_step + std::to_string(UserInfoModel::passRoundNpcType);
    const bool hasEarned = UserInfoModel::gold > silver_;  // for what he is to buy
    if (hasEarned) silver_ = UserInfoModel::gold;
    if (std::exchange(learnt_, learnt) != learnt || hasEarned) deeds_ = 0;
    const bool hasAnswered = answer();
    hasFought_ |= fights();
    fought_ = !hasAnswered && fights() ? fought_ + 1 : 0;
    if (fought_ > LONGEST_BATTLE) giveUp("fights without an end");
    if (fought_) return forget();
    if (++deeds_ > CIRCLE) giveUp("is led in a circle");
    if (hasAnswered) return forget();
    if (follow())
        idle_ = 0;
    else if (lessons().empty())
        fightOn();
    else if (++idle_ > PATIENCE)
        giveUp("is left alone");
}

void Newcomer::learnAll() {
    while (UserInfoModel::isLearning()) {
        player_.waitForPalace();
        act();
    }
}

void Newcomer::forget() {
    taps_ = idle_ = 0;
}

bool Newcomer::fights() {
    return Global::CURRENT_SCENE == MenuType::TURN || Global::CURRENT_SCENE == MenuType::TANK;
}

bool Newcomer::tap(std::string_view name) {
    const std::optional<kit::Point> finger = player_.reach(name);
    if (finger) player_.tapAt(*finger);
    return finger.has_value();
}

void Newcomer::goBack() {
    if (!tap("取消")) player_.take({.kind = kit::WindowEvent::Kind::Back});
}

bool Newcomer::answer() {
    const auto isQuestion = [](const kit::DisplayObject& object) { return dynamic_cast<const kit::Alert*>(&object); };
    if (player_.find(isQuestion)) return goBack(), true;
    if (std::dynamic_pointer_cast<ResultPanelBase>(frontDialog()) || openDialogOf("GenLevelDialog"))
        return goBack(), true;
    if (std::dynamic_pointer_cast<AnswerPanel>(frontDialog())) return tap("answer1"), true;
    if (openDialogOf("RectDialog")) return player_.tapAt({5, 300}), true;
    const auto speech = openDialogOf<NpcDialog>();
    if (!speech || !speech->constructed()) return false;
    if (!tap("btnOk")) player_.tapAt({5, 300});  // what asks nothing is gone with any tap
    return true;
}

bool Newcomer::follow() {
    constexpr int ENOUGH = 4;
    const newerTips* hand = foremostHand();
    if (!hand) return false;
    const kit::Point finger = hand->toStage(hand->finger());
    const kit::DisplayObject* control = hand->tar().empty() ? nullptr : player_.see(hand->tar());
    if (control && !control->boundsIn(player_.stage()).contains(finger))
        giveUp("sees a hand that misses " + hand->tar());
    taps_ = std::exchange(followed_, finger) == finger ? taps_ + 1 : 1;
    if (taps_ > ENOUGH) giveUp("taps in vain where a hand points: " + hand->tarName());
    if (pictured_.insert(std::to_string(hand->trigId()) + "-" + hand->tarName()).second)
        player_.picture("lesson-" + std::to_string(hand->trigId()) + "-" + hand->tarName());
    player_.tapAt(finger);
    return true;
}

const newerTips* Newcomer::foremostHand() const {
    return dynamic_cast<const newerTips*>(player_.find([](const kit::DisplayObject& object) {
        const auto* hand = dynamic_cast<const newerTips*>(&object);
        return hand && hand->reaches();
    }));
}

void Newcomer::comeIn() {
    const auto isIn = [this] {
        answerQuestions();
        if (Global::GAME_STATUS == GameStatus::GAME) return true;
        tap("loginBtn");
        player_.wait(1);
        return false;
    };
    player_.waitFor("the way back into the game", isIn, 60);
    player_.waitForPalace();
}

void Newcomer::answerQuestions() {
    const auto isQuestion = [](const kit::DisplayObject& object) { return dynamic_cast<const kit::Alert*>(&object); };
    for (int i = 0; i < 20 && player_.find(isQuestion); ++i) {
        bool isAnswered = false;
        for (const char* answer : {"重试", "取消", "确定", "知道了"}) isAnswered = isAnswered || tap(answer);
        if (!isAnswered) goBack();
        player_.wait(1);
    }
}

void Newcomer::fightOn() {
    constexpr int STAGES = 6;
    if (openDialogOf("HalvexLevelTeam")) {  // after a battle that of the last stage opens again
        if (std::exchange(hasFought_, false) || !tap("beginFightBtn")) goBack();
    } else if (Global::CURRENT_SCENE != MenuType::MAP) {
        if (!tap(MenuType::MAP) && !tap(MenuType::BACK)) goBack();
    } else {
        const int next = UserInfoModel::passRoundNpcType - 10000;
        openDialog("HalvexLevelSelect", next / STAGES + 1);
        player_.waitForPalace();
        if (!tap("stages" + std::to_string(next % STAGES))) goBack();
    }
}

void Newcomer::giveUp(const std::string& why) const {
    player_.picture("dead-end");
    const auto dialog = frontDialog();
    throw std::runtime_error("the newcomer " + why + ", in " + Global::CURRENT_SCENE + "/" +
                             (dialog ? dialog->id : "") + " after stage " +
                             std::to_string(UserInfoModel::passRoundNpcType) + ", with lessons " + lessons());
}
