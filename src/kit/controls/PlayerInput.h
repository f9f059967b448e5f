#pragma once

#include "kit/base/Scope.h"
#include "kit/display/Stage.h"
#include "kit/platform/Window.h"

namespace kit {

class TextInput;

// Carries what the player does at the window to the stage: fingers and the mouse to what they touch, the wheel to the
// scroller below it, the keys to the text input in focus.
class PlayerInput {
public:
    PlayerInput(Window& window, Stage& stage);

    void take(const WindowEvent& event);

private:
    void followFocus();

    Window& window_;
    Stage& stage_;
    std::shared_ptr<TextInput> writing_;
    Rect caret_;
    Scope scope_;
};

}  // namespace kit
