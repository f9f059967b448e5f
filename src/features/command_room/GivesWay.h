#pragma once

#include "kit/display/DisplayObject.h"

namespace game {

// The picture shrinks a little while a finger rests on the place.
inline void giveWay(kit::DisplayObject& place, kit::DisplayObject& picture) {
    place.onTouch(picture.life(), [&picture](const kit::Touch& touch) {
        constexpr float PRESSED = 0.9f;
        if (touch.phase == kit::TouchPhase::Began) picture.scaleX = picture.scaleY = PRESSED;
        if (touch.phase == kit::TouchPhase::Ended || touch.phase == kit::TouchPhase::Cancelled)
            picture.scaleX = picture.scaleY = 1;
    });
}

}  // namespace game
