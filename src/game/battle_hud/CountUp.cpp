#include "game/battle_hud/CountUp.h"

#include <algorithm>
#include <cmath>
#include <string>

#include "game/core/BattleGlobal.h"

namespace game {
namespace {

// By the first digit and the number of digits.
int framesFor(int goal) {
    constexpr int USUAL = BattleGlobal::NUMCHANGETIME_HALVEXRESULT;
    if (goal <= 0) return goal == 0 ? USUAL : 0;
    const std::string digits = std::to_string(goal);
    const double rounded = (digits.front() - '0') * std::pow(10, digits.size() - 1);
    return static_cast<int>(USUAL + std::log(rounded) - 3);
}

}  // namespace

CountUp::CountUp(int exp, int gold) : exp_{.goal = exp}, gold_{.goal = gold} {
    if (exp <= 0 && gold <= 0) return;
    frames_ = std::max(framesFor(exp), framesFor(gold));
    exp_.step = exp / frames_;
    gold_.step = gold / frames_;
}

bool CountUp::next() {
    for (Number* number : {&exp_, &gold_}) number->shown = frames_ > 0 ? number->shown + number->step : number->goal;
    return frames_-- > 0;
}

}  // namespace game
