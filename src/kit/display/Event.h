#pragma once

#include <string_view>

#include "kit/base/Value.h"
#include "kit/display/Geometry.h"

namespace kit {

class DisplayObject;

// Something that happened to a display object. It is heard at once, first at the object, then, when it bubbles, at its
// parents up to the stage.
struct Event {
    Value data;

    static constexpr std::string_view ADDED_TO_STAGE = "addedToStage";
    static constexpr std::string_view REMOVED_FROM_STAGE = "removedFromStage";
    static constexpr std::string_view RESIZE = "resize";        // a control's size has changed
    static constexpr std::string_view TRIGGERED = "triggered";  // a button was tapped, or told to act as if
    static constexpr std::string_view CHANGE = "change";        // a value or a selection has changed
    static constexpr std::string_view COMPLETE = "complete";    // a clip has ended a pass, a picture is there
    static constexpr std::string_view SCROLL = "scroll";
    static constexpr std::string_view SCROLL_COMPLETE = "scrollComplete";
    static constexpr std::string_view FOCUS_IN = "focusIn";
    static constexpr std::string_view FOCUS_OUT = "focusOut";
    static constexpr std::string_view ENTER = "enter";  // the enter key in a text input
    static constexpr std::string_view CLOSE = "close";
};

enum class TouchPhase { Hover, Began, Moved, Ended, Cancelled };

// One finger, or the mouse. Everything up to its end goes to the object on which it began.
struct Touch {
    int id = 0;  // 0: the mouse or the first finger
    TouchPhase phase = TouchPhase::Hover;
    Point position, previous, began;  // on the stage
    std::int64_t time = 0;            // ms, by the scheduler's clock
    int taps = 0;                     // at the end of a tap: 1, or 2 for the second one of a double tap
    std::shared_ptr<DisplayObject> target;
    mutable bool stopped = false;  // set it to keep the touch from the parents

    Point at(const DisplayObject& space) const;  // the position as that object counts
    Point movement(const DisplayObject& space) const;
    bool isOn(const DisplayObject& object) const;  // the finger is still over the object or a child of it
};

}  // namespace kit
