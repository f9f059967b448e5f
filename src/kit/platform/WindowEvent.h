#pragma once

#include <string>

namespace kit {

// What the player and the system do to the window. Places are in units of the picture that it shows.
struct WindowEvent {
    enum class Kind {
        Close,
        Activated,    // the application came to the front
        Deactivated,  // … and left it
        Resized,
        Uncovered,    // a part of the window has lost its picture
        ContextLost,  // all GPU memory is gone; a new context is current
        TouchBegan,   // a finger, or the mouse's button
        TouchMoved,
        TouchEnded,
        Hover,  // the mouse without a button
        Wheel,
        Back,       // the phone's back key, Escape on a desktop
        Text,       // committed by the input method
        Composing,  // still open in the input method
        Key,
    };
    enum class Key { None, Enter, Backspace, Delete, Left, Right, Up, Down, Home, End, SelectAll, Copy, Cut, Paste };

    Kind kind;
    int finger = 0;  // 0: the mouse
    float x = 0, y = 0;
    float steps = 0;  // of the wheel, up is positive
    Key key = Key::None;
    bool shift = false;
    std::string text = {};
};

}  // namespace kit
