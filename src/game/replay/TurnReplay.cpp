#include "game/replay/TurnReplay.h"

#include <algorithm>
#include <utility>

namespace game {
namespace {

constexpr int RESULT_AFTER = 3500;  // ms

}  // namespace

TurnReplay::TurnReplay(TurnReport report, ZovadIzizData setup) : report_(std::move(report)), units_(std::move(setup)) {
    for (int side : {0, 1}) armyIn(side);
    const std::vector<TurnAction>& actions = report_.fights.front().actions;
    waiting_.assign(actions.begin(), actions.end());
}

void TurnReplay::next(const TurnReport& player) {
    report_.fights.insert(report_.fights.end(), player.fights.begin(), player.fights.end());
}

void TurnReplay::play(const std::vector<TurnAction>& round) {
    waiting_.insert(waiting_.end(), round.begin(), round.end());
}

void TurnReplay::end(int result) {
    report_.isOnLine = false;
    report_.result = result;
}

void TurnReplay::step() {
    units_.field.passTime();
    comeIn();
    if (isArmyIn_)
        isArmyIn_ = units_.formationMoveCheck();
    else if (!units_.formationUpdate(waiting_.size() <= 1))
        handOver();
    if (!gameClean_) decide();
    std::swap(events_, units_.field.events);
    units_.field.events.clear();
}

// ---- one fight after the other

void TurnReplay::armyIn(int side) {
    units_.layOut(side, fight().sides[side].units);
    for (int one : {0, 1}) {
        int life = 0;
        for (const TurnUnit& unit : fight().sides[one].units) life += unit.life;
        units_.sum[one] = std::max(life, 1);
    }
}

// Somebody else takes the place of the beaten.
void TurnReplay::comeIn() {
    const auto gone = std::ranges::find(units_.sum, 0);
    if (gone == units_.sum.end() || isLastFight()) return;
    ++warSeq_;
    armyIn(static_cast<int>(gone - units_.sum.begin()));
    units_.field.log("组队npc切换下一个玩家");
    if (fight().actions.empty()) return;  // they come in the order in which they are fought
    units_.forgetAction();
    waiting_.assign(fight().actions.begin(), fight().actions.end());
}

void TurnReplay::handOver() {
    if (waiting_.empty()) return;
    units_.turnAttack(std::move(waiting_.front()));
    waiting_.pop_front();
}

// ---- the end

int TurnReplay::result() const {
    return units_.sum[0] > units_.sum[1] ? TurnReport::ATTACKER_WON : TurnReport::ATTACKER_LOST;
}

// Who has to go when nothing more comes: as the server says, else who is weaker. Of several fights the next one tells
// whose place is taken.
int TurnReplay::beaten() const {
    if (!isLastFight()) return report_.fights[warSeq_ + 1].sides[0].name == fight().sides[0].name ? 1 : 0;
    const int known = report_.result == TurnReport::UNKNOWN ? result() : report_.result;
    return known == TurnReport::ATTACKER_WON ? 1 : 0;
}

void TurnReplay::decide() {
    const bool isGovernors = report_.kind == TurnReport::GOVERNOR;  // it needs no word of its end
    if (std::ranges::find(units_.sum, 0) != units_.sum.end()) {
        if (!isLastFight()) return;
        waiting_.clear();
        units_.forgetAction();
        ++idle_;
        if (report_.isOnLine && !isGovernors) return;
        gameClean_ = true;
        units_.field.later(RESULT_AFTER, [this] { isOver_ = true; });
        return;
    }
    const bool isQuiet = !isArmyIn_ && waiting_.empty() && units_.isQuiet();
    idle_ = isQuiet ? idle_ + 1 : 0;
    if (isQuiet && !report_.isOnLine) units_.beat(beaten());
}

}  // namespace game
