#include <SDL.h>
#include <gtest/gtest.h>

#include <tuple>

#include "kit/platform/EventReader.h"
#include "kit/platform/Window.h"

#ifdef __SANITIZE_ADDRESS__
#include <sanitizer/lsan_interface.h>
using Forgiven = __lsan::ScopedDisabler;
#else
struct Forgiven {};
#endif

namespace {

TEST(Window, TouchesFindTheirPlaceInAPictureOfAnySize) {
    [[maybe_unused]] const Forgiven driver;  // that of the graphics keeps some memory for itself
    kit::Window window({.title = "test", .width = 96, .height = 64, .isLarge = true});
    const kit::Window::View view = window.view();
    EXPECT_GT(view.scaleX, 5);
    EXPECT_NEAR(view.width / 96.F, view.height / 64.F, 0.1);
    window.events();

    SDL_Event press{}, finger{};
    press.type = SDL_MOUSEBUTTONDOWN, finger.type = SDL_FINGERDOWN;
    press.button.button = SDL_BUTTON_LEFT;
    press.button.x = view.width / 4, press.button.y = view.height / 2;
    SDL_PushEvent(&press);
    finger.tfinger.windowID = SDL_GetWindowID(SDL_GL_GetCurrentWindow());
    finger.tfinger.x = 0.25, finger.tfinger.y = 0.5;
    SDL_PushEvent(&finger);
    const std::vector<kit::WindowEvent> events = window.events();
    ASSERT_EQ(events.size(), 2);
    for (const kit::WindowEvent& event : events) {
        EXPECT_NEAR(event.x, 24, 0.5);
        EXPECT_NEAR(event.y, 32, 0.5);
    }
}

TEST(Window, EscapeAndEnterCountOnceHoweverLongTheyAreHeld) {
    [[maybe_unused]] const Forgiven driver;
    kit::Window window({.title = "test", .width = 96, .height = 64});
    window.events();
    for (const SDL_Keycode key : {SDLK_ESCAPE, SDLK_RETURN, SDLK_LEFT})
        for (const Uint8 repeat : {0, 1, 1}) {
            SDL_Event event{};
            event.type = SDL_KEYDOWN;
            event.key.keysym.sym = key, event.key.repeat = repeat;
            SDL_PushEvent(&event);
        }
    using Kind = kit::WindowEvent::Kind;
    std::vector<Kind> heard;
    for (const kit::WindowEvent& event : window.events()) heard.push_back(event.kind);
    EXPECT_EQ(heard, std::vector({Kind::Back, Kind::Key, Kind::Key, Kind::Key, Kind::Key}));
}

TEST(Window, ARussianKeyboardCommandsWithTheKeysOfALatinOneAndWritesNothingMeanwhile) {
    std::vector<kit::WindowEvent> events;
    const auto press = [&](SDL_Scancode place, SDL_Keycode letter, Uint16 with, const char* written) {
        SDL_Event key{}, text{};
        key.type = SDL_KEYDOWN, text.type = SDL_TEXTINPUT;
        key.key.keysym = {.scancode = place, .sym = letter, .mod = with, .unused = 0};
        SDL_strlcpy(text.text.text, written, sizeof text.text.text);
        for (const SDL_Event& event : {key, text})
            if (const auto heard = kit::readEvent(event)) events.push_back(*heard);
    };
    press(SDL_SCANCODE_V, 0x43C, KMOD_LCTRL, "м");
    press(SDL_SCANCODE_Z, 0x44F, KMOD_LCTRL, "я");  // commands nothing here
    press(SDL_SCANCODE_V, 0x43C, KMOD_NONE, "м");
    ASSERT_EQ(events.size(), 2);
    EXPECT_EQ(events[0].key, kit::WindowEvent::Key::Paste);
    EXPECT_EQ(events[1].text, "м");
}

TEST(Window, WhoGoesToAnotherWindowLetsGoOfThisOne) {  // the mouse's button, which he may let go over there
    [[maybe_unused]] const Forgiven driver;
    kit::Window window({.title = "test", .width = 96, .height = 64});
    window.events();
    SDL_Event event{.type = SDL_WINDOWEVENT};
    event.window.event = SDL_WINDOWEVENT_FOCUS_LOST;
    SDL_PushEvent(&event);
    const std::vector<kit::WindowEvent> events = window.events();
    ASSERT_EQ(events.size(), 1);
    EXPECT_EQ(events.front().kind, kit::WindowEvent::Kind::FocusLost);
}

TEST(Window, NarrowBarsAreFilledAndWideOnesStay) {
    struct Case {
        int width, height;
        float left, top, scaleX, scaleY;
    };
    for (const Case& c :
         {Case{960, 640, 0, 0, 1, 1}, Case{1030, 640, 0, 0, 1030 / 960.F, 1}, Case{960, 680, 0, 0, 1, 680 / 640.F},
          Case{1160, 640, 100, 0, 1, 1}, Case{960, 840, 0, 100, 1, 1}}) {
        const kit::Window::View view = kit::Window::fitted(c.width, c.height, 960, 640);
        EXPECT_EQ(std::tuple(view.left, view.top, view.scaleX, view.scaleY),
                  std::tuple(c.left, c.top, c.scaleX, c.scaleY))
            << c.width << " x " << c.height;
    }
}

TEST(Window, ThePictureHasTheShapeOfTheScreenWithinItsLimits) {  // here that is 4:3
    [[maybe_unused]] const Forgiven driver;
    struct Case {
        int least, widest, width;
    };
    for (const Case& c : {Case{60, 100, 80}, Case{90, 100, 90}, Case{60, 70, 70}, Case{60, 0, 60}}) {
        const kit::Window window({.title = "test", .width = c.least, .height = 60, .widest = c.widest});
        EXPECT_EQ(window.width(), c.width) << c.least << " to " << c.widest;
    }
}

}  // namespace
