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

// The input method shows its list beside the text.
void PlayerInput::followFocus() {
    if (stage_.focused() == focused_) return;
    focused_ = stage_.focused();
    window_.stopTextInput();  // also between two fields: what was being composed stays in the first
    if (!focused_) return;
    const Rect place = focused_->boundsIn(stage_);
    window_.startTextInput(place.x, place.y, place.width, place.height);
}

}  // namespace kit
