#pragma once

#include <functional>

#include "kit/display/DisplayObject.h"

namespace game {

// The battle's buttons give way under the finger and spring back. A touch that the button takes is not felt by what
// holds it.
struct PressLook {
    std::function<void()> onRelease;
    std::function<bool()> mayPress = [] { return true; };
    float rest = 1, pressed = 0.8f;  // its scale
};
void press(kit::DisplayObject& button);  // as long as a finger would lie on it
void makePressable(kit::DisplayObject& button, PressLook look);

}  // namespace game
