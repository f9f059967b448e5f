#pragma once

#include <memory>
#include <string>
#include <vector>

namespace kit {

// What the player and the system do to the window. Places are in units of the picture that it shows.
struct WindowEvent {
    enum class Kind {
        Close,
        Activated,    // the application came to the front
        Deactivated,  // … and left it
        FocusLost,    // the player looks at another window, and may still see this one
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
    enum class Key {
        None,
        Enter,
        Tab,
        Backspace,
        Delete,
        Left,
        Right,
        Up,
        Down,
        Home,  // of the line
        End,
        Top,  // of the text
        Bottom,
        SelectAll,
        Copy,
        Cut,
        Paste
    };

    Kind kind;
    int finger = 0;  // 0: the mouse
    float x = 0, y = 0;
    float steps = 0;  // of the wheel, up is positive
    Key key = Key::None;
    bool shift = false;
    std::string text = {};
};

// The game's window with a current OpenGL ES 3 context. It shows one picture, as large as fits and never out of
// proportion. F11 fills the screen with it.
class Window {
public:
    struct Options {
        std::string title;
        int width = 960, height = 640;  // of the picture; a wide one stays wide however a phone is turned
        int widest = 0;                 // as far as it grows to have the shape of the screen
        bool fullScreen = false;        // from the start
        bool isLarge = false;           // the window opens as large as the desktop has room for
        std::string name = {};          // under which the desktop's menu knows the program
    };

    // Throws std::runtime_error with a sentence for the player when the machine can't show one.
    explicit Window(Options options);
    ~Window();

    int width() const;  // of the picture
    int height() const;

    struct View {
        int width, height;     // of the window, in pixels
        float left, top;       // of the picture in it
        float scaleX, scaleY;  // that differ by some percent at most, so that no narrow bars remain
        float density;         // pixels for each point, as the desktop measures
    };
    View view() const;
    static View fitted(int width, int height, int pictureWidth, int pictureHeight);

    std::vector<WindowEvent> events();  // since the last call
    void swap();                        // shows what was drawn
    bool isHidden() const;              // nobody sees what is drawn

    void setIcon(int width, int height, std::string rgba);
    void keepAwake(bool awake);  // the screen, while the window can be seen
    void startTextInput();
    void placeTextInput(float x, float y, float width, float height);  // beside this the input method shows its list
    void stopTextInput();

private:
    struct Impl;
    std::unique_ptr<Impl> impl_;
};

std::string clipboard();
void setClipboard(const std::string& text);

// Tells the player why the program can't go on: on his desktop, and where it was started from.
void showFault(const std::string& title, const std::string& fault);

}  // namespace kit
