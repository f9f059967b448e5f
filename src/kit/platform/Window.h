#pragma once

#include <memory>
#include <string>
#include <vector>

namespace kit {

// What the player and the system do to the window. Places are in pixels.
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
        Hover,      // the mouse without a button
        Wheel,      // `y` steps, up is positive
        Back,       // the phone's back key, Escape on a desktop
        Text,       // committed by the input method
        Composing,  // still open in the input method
        Key,
    };
    enum class Key { None, Enter, Backspace, Delete, Left, Right, Up, Down, Home, End, SelectAll, Copy, Cut, Paste };

    Kind kind;
    int finger = 0;  // 0: the mouse
    float x = 0, y = 0;
    Key key = Key::None;
    bool shift = false;
    std::string text = {};
};

// The game's window with a current OpenGL ES 3 context.
class Window {
public:
    struct Options {
        std::string title;
        int width = 960, height = 640;  // a wide one stays wide however a phone is turned
        bool fullScreen = false;
    };

    // Throws std::runtime_error with a sentence for the player when the machine can't show one.
    explicit Window(const Options& options);
    ~Window();

    int width() const;  // pixels
    int height() const;
    std::vector<WindowEvent> events();  // since the last call
    void swap();                        // shows what was drawn

    void keepAwake(bool awake);
    void startTextInput(float x, float y, float width, float height);  // where the input method may show its list
    void stopTextInput();

private:
    struct Impl;
    std::unique_ptr<Impl> impl_;
};

std::string clipboard();
void setClipboard(const std::string& text);

}  // namespace kit
