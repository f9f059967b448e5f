#include "kit/controls/PlayerInput.h"

#include "kit/base/Scheduler.h"
#include "kit/controls/Scroller.h"
#include "kit/controls/TextInput.h"

namespace kit {

PlayerInput::PlayerInput(Window& window, Stage& stage) : window_(window), stage_(stage) {
    Scheduler::current().everyFrame(scope_, [this] { followFocus(); });
}

void PlayerInput::take(const WindowEvent& event) {
    using Kind = WindowEvent::Kind;
    const Point at = {event.x, event.y};
    switch (event.kind) {
        case Kind::TouchBegan:
            return stage_.touch(event.finger, TouchPhase::Began, at);
        case Kind::TouchMoved:
            return stage_.touch(event.finger, TouchPhase::Moved, at);
        case Kind::TouchEnded:
            return stage_.touch(event.finger, TouchPhase::Ended, at);
        case Kind::Hover:
            return stage_.touch(event.finger, TouchPhase::Hover, at);
        case Kind::Deactivated:
        case Kind::FocusLost:
            return stage_.cancelTouches();
        case Kind::Wheel:
            if (DisplayObject* below = stage_.hit(at))
                if (Scroller* scroller = Scroller::under(*below)) scroller->wheel(event.steps);
            return;
        case Kind::Text:
        case Kind::Composing:
        case Kind::Key:
            if (const auto input = std::dynamic_pointer_cast<TextInput>(stage_.focused())) input->take(event);
            return;
        default:
            return;
    }
}

// The input method shows its list beside the caret.
void PlayerInput::followFocus() {
    if (stage_.focused() != writing_) {
        writing_ = std::dynamic_pointer_cast<TextInput>(stage_.focused());
        window_.stopTextInput();  // also between two fields: what was being composed stays in the first
        if (writing_) window_.startTextInput();
        caret_ = {};
    }
    if (!writing_ || !writing_->stage()) return;
    const Rect caret = writing_->caretOnStage();
    if (std::exchange(caret_, caret) != caret) window_.placeTextInput(caret.x, caret.y, caret.width, caret.height);
}

}  // namespace kit
