#include "kit/platform/Window.h"

#include <SDL.h>
#include <malloc.h>

#include <algorithm>
#include <optional>
#include <stdexcept>

namespace kit {
namespace {

// Before the first thread starts: what reading a picture takes goes back to the system, a tenth of all memory.
[[maybe_unused]] const bool isGivenBack =
    mallopt(M_MMAP_THRESHOLD, 1 << 20) && mallopt(M_TRIM_THRESHOLD, 64 << 20) && mallopt(M_ARENA_MAX, 2);

using Kind = WindowEvent::Kind;
using Key = WindowEvent::Key;

constexpr struct {
    SDL_Keycode code;
    Key key;
    bool withControl = false;
} KEYS[] = {
    {SDLK_RETURN, Key::Enter},  {SDLK_KP_ENTER, Key::Enter},    {SDLK_BACKSPACE, Key::Backspace},
    {SDLK_DELETE, Key::Delete}, {SDLK_LEFT, Key::Left},         {SDLK_RIGHT, Key::Right},
    {SDLK_UP, Key::Up},         {SDLK_DOWN, Key::Down},         {SDLK_HOME, Key::Home},
    {SDLK_END, Key::End},       {SDLK_a, Key::SelectAll, true}, {SDLK_c, Key::Copy, true},
    {SDLK_x, Key::Cut, true},   {SDLK_v, Key::Paste, true},
};

Key keyOf(const SDL_Keysym& pressed) {
    const bool control = pressed.mod & (KMOD_CTRL | KMOD_GUI);
    for (const auto& one : KEYS)
        if (one.code == pressed.sym && (control || !one.withControl)) return one.key;
    return Key::None;
}

std::optional<WindowEvent> keyEvent(const SDL_KeyboardEvent& event) {
    if (event.keysym.sym == SDLK_ESCAPE || event.keysym.sym == SDLK_AC_BACK) return WindowEvent{.kind = Kind::Back};
    const Key key = keyOf(event.keysym);
    if (key == Key::None) return std::nullopt;
    return WindowEvent{.kind = Kind::Key, .key = key, .shift = (event.keysym.mod & KMOD_SHIFT) != 0};
}

std::optional<WindowEvent> windowEvent(const SDL_WindowEvent& event) {
    switch (event.event) {
        case SDL_WINDOWEVENT_SIZE_CHANGED:
            return WindowEvent{.kind = Kind::Resized};
        case SDL_WINDOWEVENT_EXPOSED:
            return WindowEvent{.kind = Kind::Uncovered};
        case SDL_WINDOWEVENT_MINIMIZED:
            return WindowEvent{.kind = Kind::Deactivated};
        case SDL_WINDOWEVENT_RESTORED:
            return WindowEvent{.kind = Kind::Activated};
        default:
            return std::nullopt;
    }
}

WindowEvent mouse(Kind kind, int x, int y) {
    return {.kind = kind, .x = static_cast<float>(x), .y = static_cast<float>(y)};
}

std::optional<WindowEvent> mouseButton(Kind kind, const SDL_MouseButtonEvent& event) {
    if (event.button != SDL_BUTTON_LEFT) return std::nullopt;
    return mouse(kind, event.x, event.y);
}

WindowEvent longComposing(const SDL_TextEditingExtEvent& event) {
    const std::unique_ptr<char, decltype(&SDL_free)> text(event.text, SDL_free);
    return {.kind = Kind::Composing, .text = text ? text.get() : ""};
}

WindowEvent wheel(const SDL_MouseWheelEvent& event) {
    int x = 0, y = 0;
    SDL_GetMouseState(&x, &y);
    return {.kind = Kind::Wheel, .x = static_cast<float>(x), .y = event.preciseY};
}

[[noreturn]] void refuse(const char* what) {
    throw std::runtime_error(std::string(what) + ": " + SDL_GetError());
}

}  // namespace

struct Window::Impl {
    SDL_Window* window = nullptr;
    SDL_GLContext context = nullptr;

    ~Impl() {
        if (context) SDL_GL_DeleteContext(context);
        if (window) SDL_DestroyWindow(window);
        SDL_QuitSubSystem(SDL_INIT_VIDEO);
    }

    // Fingers are counted from 1: SDL's own ids are arbitrary.
    int finger(SDL_FingerID id) {
        for (std::size_t i = 0; i < fingers.size(); ++i)
            if (fingers[i] == id) return static_cast<int>(i) + 1;
        const auto free = std::find(fingers.begin(), fingers.end(), NO_FINGER);
        if (free != fingers.end()) {
            *free = id;
            return static_cast<int>(free - fingers.begin()) + 1;
        }
        fingers.push_back(id);
        return static_cast<int>(fingers.size());
    }

    WindowEvent touch(Kind kind, const SDL_TouchFingerEvent& event) {
        int width = 0, height = 0;
        SDL_GL_GetDrawableSize(window, &width, &height);
        const int number = finger(event.fingerId);
        if (kind == Kind::TouchEnded) fingers[number - 1] = NO_FINGER;
        return {.kind = kind,
                .finger = number,
                .x = event.x * static_cast<float>(width),
                .y = event.y * static_cast<float>(height)};
    }

    std::optional<WindowEvent> translate(const SDL_Event& event);

    static constexpr SDL_FingerID NO_FINGER = -1;
    std::vector<SDL_FingerID> fingers;
};

std::optional<WindowEvent> Window::Impl::translate(const SDL_Event& event) {
    switch (event.type) {
        case SDL_QUIT:
            return WindowEvent{.kind = Kind::Close};
        case SDL_APP_DIDENTERFOREGROUND:
            return WindowEvent{.kind = Kind::Activated};
        case SDL_APP_WILLENTERBACKGROUND:
            return WindowEvent{.kind = Kind::Deactivated};
        case SDL_RENDER_DEVICE_RESET:
            return WindowEvent{.kind = Kind::ContextLost};
        case SDL_WINDOWEVENT:
            return windowEvent(event.window);
        case SDL_KEYDOWN:
            return keyEvent(event.key);
        case SDL_TEXTINPUT:
            return WindowEvent{.kind = Kind::Text, .text = event.text.text};
        case SDL_TEXTEDITING:
            return WindowEvent{.kind = Kind::Composing, .text = event.edit.text};
        case SDL_TEXTEDITING_EXT:
            return longComposing(event.editExt);
        case SDL_FINGERDOWN:
            return touch(Kind::TouchBegan, event.tfinger);
        case SDL_FINGERMOTION:
            return touch(Kind::TouchMoved, event.tfinger);
        case SDL_FINGERUP:
            return touch(Kind::TouchEnded, event.tfinger);
        case SDL_MOUSEBUTTONDOWN:
            return mouseButton(Kind::TouchBegan, event.button);
        case SDL_MOUSEBUTTONUP:
            return mouseButton(Kind::TouchEnded, event.button);
        case SDL_MOUSEMOTION:
            return mouse(event.motion.state & SDL_BUTTON_LMASK ? Kind::TouchMoved : Kind::Hover, event.motion.x,
                         event.motion.y);
        case SDL_MOUSEWHEEL:
            return wheel(event.wheel);
        default:
            return std::nullopt;
    }
}

Window::Window(const Options& options) : impl_(std::make_unique<Impl>()) {
    SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");
    SDL_SetHint(SDL_HINT_MOUSE_TOUCH_EVENTS, "0");
    SDL_SetHint(SDL_HINT_IME_SHOW_UI, "1");
    SDL_SetHint(SDL_HINT_IME_SUPPORT_EXTENDED_TEXT, "1");
    if (options.width > options.height) SDL_SetHint(SDL_HINT_ORIENTATIONS, "LandscapeLeft LandscapeRight");
    if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) refuse("没有可用的屏幕");

    SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
    const Uint32 size = options.fullScreen ? SDL_WINDOW_FULLSCREEN_DESKTOP : 0;
    impl_->window =
        SDL_CreateWindow(options.title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, options.width,
                         options.height, SDL_WINDOW_OPENGL | SDL_WINDOW_ALLOW_HIGHDPI | size);
    if (!impl_->window) refuse("无法打开窗口");
    impl_->context = SDL_GL_CreateContext(impl_->window);
    if (!impl_->context) refuse("需要支持 OpenGL ES 3 的显卡");
    SDL_GL_SetSwapInterval(0);  // the game keeps its own 30 frames a second
    SDL_StopTextInput();
}

Window::~Window() = default;

int Window::width() const {
    int width = 0;
    SDL_GL_GetDrawableSize(impl_->window, &width, nullptr);
    return width;
}

int Window::height() const {
    int height = 0;
    SDL_GL_GetDrawableSize(impl_->window, nullptr, &height);
    return height;
}

std::vector<WindowEvent> Window::events() {
    std::vector<WindowEvent> events;
    for (SDL_Event event; SDL_PollEvent(&event);)
        if (std::optional<WindowEvent> translated = impl_->translate(event)) events.push_back(std::move(*translated));
    return events;
}

void Window::swap() {
    SDL_GL_SwapWindow(impl_->window);
}

void Window::keepAwake(bool awake) {
    awake ? SDL_DisableScreenSaver() : SDL_EnableScreenSaver();
}

void Window::startTextInput(float x, float y, float width, float height) {
    const SDL_Rect place{static_cast<int>(x), static_cast<int>(y), static_cast<int>(width), static_cast<int>(height)};
    SDL_SetTextInputRect(&place);
    SDL_StartTextInput();
}

void Window::stopTextInput() {
    SDL_StopTextInput();
}

std::string clipboard() {
    char* text = SDL_GetClipboardText();
    const std::string copy = text ? text : "";
    SDL_free(text);
    return copy;
}

void setClipboard(const std::string& text) {
    SDL_SetClipboardText(text.c_str());
}

}  // namespace kit
