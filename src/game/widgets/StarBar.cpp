/*
 * Shows a rating with two sets of stars on the same five places, and makes them jump in turn.
 * Ratings() only switches visibility, while tweenJump() moves all ten, so the timing doesn't
 * depend on the rating.
 */
#include "game/widgets/StarBar.h"

#include "kit/display/Tween.h"

namespace game {

StarBar::StarBar(const kit::TexturePtr& plain, const kit::TexturePtr& gold) {
    constexpr float GAP = 4;
    touchable = false;
    for (const auto& [stars, picture] : {std::pair{&plain_, plain}, {&gold_, gold}})
        for (std::size_t i = 0; i < SLOTS; ++i) {
            const auto star = add<kit::Image>(picture);
            // Slot 0 is the rightmost: for stars 40 wide it stands at 4 * 44 = 176, and slot 4 at
            // 0.
            star->x = static_cast<float>(SLOTS - 1 - i) * (star->width() + GAP);
            star->visible = false;
            (*stars)[i] = star;
        }
}

void StarBar::Ratings(int value) {
    const int count = static_cast<int>(SLOTS);
    for (int i = 0; i < count; ++i) {
        // A value of 3 shows three plain stars, 7 shows two golden ones and no plain one, and 0
        // shows none.
        plain_[static_cast<std::size_t>(i)]->visible = value <= count && i < value;
        gold_[static_cast<std::size_t>(i)]->visible = value > count && i < value - count;
    }
}

void StarBar::tweenJump(double delay) {
    constexpr float TOP = -28, LONGER = 1.5F;
    constexpr double EACH = 0.15;
    // Ends what an earlier call had scheduled, so that a restart doesn't also carry out the old
    // one.
    jump_.end();
    if (delay > 0) {
        visible = false;
        kit::Scheduler::current().delayedCall(jump_, delay, [this] { tweenJump(); });
        return;
    }
    if (!stage()) return;
    visible = true;
    for (const Stars* stars : {&plain_, &gold_})
        for (std::size_t i = 0; i < SLOTS; ++i) {
            const auto& star = (*stars)[i];
            star->y = 0, star->scaleY = 1;
            kit::animate(star, {.y = TOP, .scaleY = LONGER},
                         {.seconds = EACH,
                          .ease = kit::Ease::CubicOut,
                          .delay = EACH * static_cast<double>(i),
                          .onEnd = [star = star.get()] {
                              kit::animate(star->shared_from_this(), {.y = 0, .scaleY = 1},
                                           {.seconds = EACH, .ease = kit::Ease::CubicOut});
                          }});
        }
    // The last star starts at 0.6 and needs 0.15 up and 0.15 down, which makes 0.9, or six times
    // EACH.
    kit::Scheduler::current().delayedCall(jump_, EACH * (SLOTS + 1), [this] { dispatch(TWEEN_COMPLETE, {}, true); });
}

}  // namespace game
