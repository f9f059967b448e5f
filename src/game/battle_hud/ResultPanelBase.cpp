/*
 * Runs the end of a battle on a sheet: the numbers count up from 0 frame by frame, and advice can
 * be offered with a button that leads there. Closing, leaving and following the advice all meet in
 * end(), which tells goBack() whether the player is led elsewhere.
 */
#include "game/battle_hud/ResultPanelBase.h"

#include <algorithm>
#include <cmath>

#include "game/battle_hud/GenLevelDialog.h"
#include "game/core/BattleGlobal.h"
#include "game/core/CClog.h"
#include "game/sheets/Deafen.h"
#include "kit/display/Clip.h"

namespace game {
namespace {

// By the first digit and the number of digits.
int framesFor(int goal) {
    constexpr int USUAL = BattleGlobal::NUMCHANGETIME_HALVEXRESULT;
    if (goal <= 0) return goal == 0 ? USUAL : 0;
    const std::string digits = std::to_string(goal);
    // Keeps the first digit and zeroes the rest: 4711 becomes 4000, whose natural logarithm is
    // 8.29, so it takes USUAL + 5 frames.
    const double rounded = (digits.front() - '0') * std::pow(10, digits.size() - 1);
    return static_cast<int>(USUAL + std::log(rounded) - 3);
}

}  // namespace

CountUp::CountUp(int exp, int gold) : exp_(exp), gold_(gold) {
    // Both numbers share the longer run. Over 20 frames 4711 grows by 235 each time to 4700, and
    // the 21st next() shows the exact goal. With nothing won frames_ stays 0, and the first next()
    // shows the goals without a division.
    if (exp > 0 || gold > 0) frames_ = std::max(framesFor(exp), framesFor(gold));
}

ResultPanelBase::ResultPanelBase(std::string_view id, std::string sheet, BattleGains gains)
    : SheetDialog(id, std::move(sheet)), gains_(std::move(gains)) {
    isModel = false;
}

void ResultPanelBase::construct() {
    constexpr float RATE = 8;
    CClog(LogTag::SERVER, "ResultPanelBase", isWon() ? "战斗获胜，结算开始" : "战斗失败，结算开始");
    darkenScene();
    deafen(*lay());
    if (sheet_.has("sign")) sheet_.find("sign")->add<kit::Clip>(pictures("win_"), RATE);
}

// ---- what was won

void ResultPanelBase::countUp() {
    sheet_.change({{"expSign", gains_.exp > 0 ? "+" : ""},
                   {"goldSign", gains_.gold <= 0 ? ""
                                : isWon()        ? "+"
                                                 : "-"},
                   {"exp", "0"},
                   {"gold", "0"}});
    counting_ =
        kit::Scheduler::current().everyFrame(scope(), [this, count = CountUp(gains_.exp, gains_.gold)]() mutable {
            // The call that stops the count must still write, since only then do the exact goals
            // appear.
            if (!count.next()) counting_.stop();
            sheet_.change({{"exp", std::to_string(count.exp())}, {"gold", std::to_string(count.gold())}});
        });
}

// ---- what would have helped

void ResultPanelBase::advise(const std::vector<BattleAdvice>& offered) {
    const BattleAdvice advice = BattleAdvice::oneOf(offered);
    sheet_.fill({{"advice", advice.words()}, {"button", advice.button()}});
    sheet_.on("follow", [this, advice] {
        end(true);
        advice.follow();
    });
}

// ---- the end

bool ResultPanelBase::leave() {
    onClose();
    return true;
}

void ResultPanelBase::end(bool isLedAway) {
    // Closing may drop the last owner, but the members are still needed below.
    const auto self = shared_from_this();
    CClog(LogTag::SERVER, "ZovadIzizResultPanel", "结算结束 ");
    // Named in full, because this class's own onClose() calls end() again and would never come
    // back.
    SheetDialog::onClose();
    sendNotification("CHANGE_CHAT_BTN_BESIDE");
    goBack(isLedAway);
    if (isWon()) GenLevelDialog::raise(gains_.levelUpVec);
}

}  // namespace game
