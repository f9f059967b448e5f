/*
 * Keeps the clock of a battle, its seeded draws and the tests of what is in view. Actions given to
 * later() wait in a list until passTime() reaches their frame.
 */
#include "game/battle/BattleField.h"

#include <algorithm>

#include "game/core/Global.h"

namespace game {

// Members are set up in the order of their declaration, so the seed is read from `setup`; `data`
// has been moved from by then.
BattleField::BattleField(ZovadIzizData data)
    : setup(std::move(data)), seed(static_cast<std::uint32_t>(setup.nSeed)), dice_(seed) {}

std::int32_t BattleField::random(std::int32_t range) {
    return Global::random(seed, range);
}

bool BattleField::inScreenHorizontal(const ViewEntity& thing, double margin) const {
    return thing.posX >= MAPX - margin && thing.posX <= MAPX + setup.SCENE_WIDTH + margin;
}

// Beside the view it counts the pixels of the screen, of which there may be more than units.
bool BattleField::inScreen2(const ViewEntity& thing, double margin) const {
    return thing.posX >= MAPX - margin && thing.posX <= MAPX + setup.STAGE_WIDTH + margin &&
           thing.posY >= -thing.collisionHeight && thing.posY < setup.STAGE_HEIGHT + thing.collisionHeight;
}

void BattleField::later(int milliseconds, std::function<void()> act) {
    // Rounds up to whole frames: at 30 a second, 100 ms wait 3 frames and 101 ms wait 4.
    later_.push_back({frame_ + (milliseconds * Global::FPS + 999) / 1000, std::move(act)});
}

void BattleField::passTime() {
    ++frame_;
    const auto isDue = [this](const Later& one) { return one.frame <= frame_; };
    const auto due = std::stable_partition(later_.begin(), later_.end(), std::not_fn(isDue));
    // What is due leaves the list before it runs, because an action may call later() and so change
    // later_. The stable partition keeps the order in which actions were added.
    std::vector<Later> now(std::make_move_iterator(due), std::make_move_iterator(later_.end()));
    later_.erase(due, later_.end());
    for (const Later& one : now) one.act();
}

}  // namespace game
