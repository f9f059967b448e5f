#pragma once

#include <array>

#include "kit/base/Scheduler.h"
#include "kit/display/Image.h"
#include "kit/display/Sprite.h"

namespace game {

// Up to five stars, filled from the right: plain ones for 1 to 5, golden ones for 6 to 10.
//
//     stars_->Ratings(rule.nStar);
//     stars_->tweenJump(1.2);  // then they jump one after the other
class StarBar : public kit::Sprite {
public:
    static constexpr std::string_view TWEEN_COMPLETE = "tween_complete";  // it bubbles; all have jumped

    StarBar(const kit::TexturePtr& plain, const kit::TexturePtr& gold);

    void Ratings(int value);
    void tweenJump(double delay = 0);  // until then they can't be seen

private:
    static constexpr std::size_t SLOTS = 5;
    using Stars = std::array<std::shared_ptr<kit::Image>, SLOTS>;  // from the right

    Stars plain_, gold_;
    kit::Scope jump_;
};

}  // namespace game
