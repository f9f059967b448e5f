#include "kit/platform/EventReader.h"

#include <SDL.h>

#include <algorithm>
#include <memory>

namespace kit {
namespace {

constexpr SDL_FingerID NO_FINGER = -1;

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
    return {.kind = Kind::Wheel, .x = static_cast<float>(x), .y = static_cast<float>(y), .steps = event.preciseY};
}

}  // namespace

// Fingers are counted from 1: SDL's own ids are arbitrary.
int EventReader::number(std::int64_t finger) {
    auto place = std::ranges::find(fingers_, finger);
    if (place == fingers_.end()) place = std::ranges::find(fingers_, NO_FINGER);
    if (place == fingers_.end()) place = fingers_.insert(place, finger);
    *place = finger;
    return static_cast<int>(place - fingers_.begin()) + 1;
}

WindowEvent EventReader::touch(Kind kind, const SDL_TouchFingerEvent& event) {
    int width = 0, height = 0;
    SDL_GetWindowSize(SDL_GetWindowFromID(event.windowID), &width, &height);
    const int finger = number(event.fingerId);
    if (kind == Kind::TouchEnded) fingers_[static_cast<std::size_t>(finger) - 1] = NO_FINGER;
    return {.kind = kind,
            .finger = finger,
            .x = event.x * static_cast<float>(width),
            .y = event.y * static_cast<float>(height)};
}

std::optional<WindowEvent> EventReader::read(const SDL_Event& event) {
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

}  // namespace kit
