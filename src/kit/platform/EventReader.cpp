#include "kit/platform/EventReader.h"

#include <SDL.h>

#include <algorithm>
#include <memory>
#include <utility>

namespace kit {
namespace {

constexpr SDL_FingerID NO_FINGER = -1;

using Kind = WindowEvent::Kind;
using Key = WindowEvent::Key;

// What has nothing more to tell.
constexpr std::pair<Uint32, Kind> PLAIN[] = {
    {SDL_QUIT, Kind::Close},
    {SDL_APP_DIDENTERFOREGROUND, Kind::Activated},
    {SDL_APP_WILLENTERBACKGROUND, Kind::Deactivated},
    {SDL_RENDER_DEVICE_RESET, Kind::ContextLost},
    {SDL_WINDOWEVENT_SIZE_CHANGED, Kind::Resized},
    {SDL_WINDOWEVENT_EXPOSED, Kind::Uncovered},
    {SDL_WINDOWEVENT_MINIMIZED, Kind::Deactivated},
    {SDL_WINDOWEVENT_FOCUS_LOST, Kind::FocusLost},
    {SDL_WINDOWEVENT_RESTORED, Kind::Activated},
};

constexpr struct {
    SDL_Keycode code;
    Key key;
    bool withControl = false;
} KEYS[] = {
    {SDLK_RETURN, Key::Enter},      {SDLK_KP_ENTER, Key::Enter},   {SDLK_BACKSPACE, Key::Backspace},
    {SDLK_DELETE, Key::Delete},     {SDLK_LEFT, Key::Left},        {SDLK_RIGHT, Key::Right},
    {SDLK_HOME, Key::Top, true},    {SDLK_END, Key::Bottom, true}, {SDLK_UP, Key::Up},
    {SDLK_DOWN, Key::Down},         {SDLK_HOME, Key::Home},        {SDLK_END, Key::End},
    {SDLK_a, Key::SelectAll, true}, {SDLK_c, Key::Copy, true},     {SDLK_x, Key::Cut, true},
    {SDLK_v, Key::Paste, true},     {SDLK_TAB, Key::Tab},
};

bool isForeign(SDL_Keycode letter) {  // no Latin one
    return letter > 0x7F && !(letter & SDLK_SCANCODE_MASK);
}

// Where letters aren't Latin, the place of a key tells what it commands.
SDL_Keycode codeOf(const SDL_Keysym& pressed) {
    const bool isLetter = pressed.scancode >= SDL_SCANCODE_A && pressed.scancode <= SDL_SCANCODE_Z;
    return isLetter && isForeign(pressed.sym) ? SDLK_a + (pressed.scancode - SDL_SCANCODE_A) : pressed.sym;
}

bool isWithControl(const SDL_Keysym& pressed) {
    return pressed.mod & (KMOD_CTRL | KMOD_GUI);
}

Key keyOf(const SDL_Keysym& pressed) {
    for (const auto& one : KEYS)
        if (one.code == codeOf(pressed) && (isWithControl(pressed) || !one.withControl)) return one.key;
    return Key::None;
}

bool isNoText = false;  // a foreign letter, which comes as text also with control

std::optional<WindowEvent> keyEvent(const SDL_KeyboardEvent& event) {
    const bool isBack = event.keysym.sym == SDLK_ESCAPE || event.keysym.sym == SDLK_AC_BACK;
    const Key key = keyOf(event.keysym);
    isNoText = isWithControl(event.keysym) && isForeign(event.keysym.sym);
    if (event.repeat && (isBack || key == Key::Enter)) return std::nullopt;  // held too long, these are meant once
    if (isBack) return WindowEvent{.kind = Kind::Back};
    if (key == Key::None) return std::nullopt;
    return WindowEvent{.kind = Kind::Key, .key = key, .shift = (event.keysym.mod & KMOD_SHIFT) != 0};
}

WindowEvent at(Kind kind, int x, int y) {
    return {.kind = kind, .x = static_cast<float>(x), .y = static_cast<float>(y)};
}

std::optional<WindowEvent> mouseButton(Kind kind, const SDL_MouseButtonEvent& event) {
    if (event.button != SDL_BUTTON_LEFT) return std::nullopt;
    return at(kind, event.x, event.y);
}

WindowEvent wheel(const SDL_MouseWheelEvent& event) {
    int x = 0, y = 0;
    SDL_GetMouseState(&x, &y);
    return {.kind = Kind::Wheel, .x = static_cast<float>(x), .y = static_cast<float>(y), .steps = event.preciseY};
}

WindowEvent longComposing(const SDL_TextEditingExtEvent& event) {
    const std::unique_ptr<char, decltype(&SDL_free)> text(event.text, SDL_free);
    return {.kind = Kind::Composing, .text = text ? text.get() : ""};
}

std::vector<SDL_FingerID> fingers;  // that lie on the screen

// Fingers are counted from 1: SDL's own ids are arbitrary.
WindowEvent touch(Kind kind, const SDL_TouchFingerEvent& event) {
    auto place = std::ranges::find(fingers, event.fingerId);
    if (place == fingers.end()) place = std::ranges::find(fingers, NO_FINGER);
    if (place == fingers.end()) place = fingers.insert(place, NO_FINGER);
    *place = kind == Kind::TouchEnded ? NO_FINGER : event.fingerId;

    int width = 0, height = 0;
    SDL_GetWindowSize(SDL_GetWindowFromID(event.windowID), &width, &height);
    return {.kind = kind,
            .finger = static_cast<int>(place - fingers.begin()) + 1,
            .x = event.x * static_cast<float>(width),
            .y = event.y * static_cast<float>(height)};
}

}  // namespace

std::optional<WindowEvent> readEvent(const SDL_Event& event) {
    const Uint32 type = event.type == SDL_WINDOWEVENT ? event.window.event : event.type;
    for (const auto& [plain, kind] : PLAIN)
        if (plain == type) return WindowEvent{.kind = kind};
    if (type == SDL_KEYDOWN) return keyEvent(event.key);
    if (type == SDL_TEXTINPUT && std::exchange(isNoText, false)) return std::nullopt;
    if (type == SDL_TEXTINPUT) return WindowEvent{.kind = Kind::Text, .text = event.text.text};
    if (type == SDL_TEXTEDITING) return WindowEvent{.kind = Kind::Composing, .text = event.edit.text};
    if (type == SDL_TEXTEDITING_EXT) return longComposing(event.editExt);
    if (type == SDL_FINGERDOWN) return touch(Kind::TouchBegan, event.tfinger);
    if (type == SDL_FINGERMOTION) return touch(Kind::TouchMoved, event.tfinger);
    if (type == SDL_FINGERUP) return touch(Kind::TouchEnded, event.tfinger);
    if (type == SDL_MOUSEBUTTONDOWN) return mouseButton(Kind::TouchBegan, event.button);
    if (type == SDL_MOUSEBUTTONUP) return mouseButton(Kind::TouchEnded, event.button);
    if (type == SDL_MOUSEWHEEL) return wheel(event.wheel);
    if (type != SDL_MOUSEMOTION) return std::nullopt;
    const bool isPressed = event.motion.state & SDL_BUTTON_LMASK;
    return at(isPressed ? Kind::TouchMoved : Kind::Hover, event.motion.x, event.motion.y);
}

}  // namespace kit
