#pragma once

#include <optional>

#include "kit/display/DisplayObject.h"

namespace kit {

// Tells a tap from everything else: a finger that came down here, left here, and was not taken by a scroller meanwhile.
class Tap {
public:
    bool ended(const Touch& touch, const DisplayObject& on) {
        if (touch.phase == TouchPhase::Began && !finger_) finger_ = touch.id;
        const bool over = touch.phase == TouchPhase::Ended || touch.phase == TouchPhase::Cancelled;
        if (finger_ != touch.id || !over) return false;
        finger_.reset();
        return touch.phase == TouchPhase::Ended && touch.isOn(on);
    }
    bool isDown() const { return finger_.has_value(); }

private:
    std::optional<int> finger_;
};

}  // namespace kit
