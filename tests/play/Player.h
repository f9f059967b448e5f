#pragma once

#include <algorithm>
#include <chrono>
#include <functional>
#include <optional>
#include <stdexcept>
#include <string>
#include <string_view>

#include "app/qarn.h"
#include "kit/base/Scheduler.h"
#include "kit/controls/Button.h"
#include "kit/display/Display.h"
#include "shell/Program.h"

// Plays the whole client as a person does: sees what is on the screen, taps it, types, waits.
class Player {
public:
    struct Options {
        std::string order = {};  // to the server, before anything starts
        shell::Enter enter = game::qarn::play;
        int width = 960, height = 640;
        bool hasLessons = false;  // the tutorial leads a new role
    };
    static constexpr double LONGEST_WAIT = 60;  // seconds: a busy machine needs some for a whole update

    explicit Player(std::string pictures) : Player(std::move(pictures), Options()) {}
    Player(std::string pictures, const Options& options);

    // Until it is true, or the player gives up with an error that names it.
    void waitFor(const std::string& what, const std::function<bool()>& isThere, double seconds = LONGEST_WAIT);
    void enterPalace();    // from the title, with a role made on the way if he has none
    void waitForPalace();  // until he is in the game, and everything stands
    void wait(double seconds);
    void skip(double seconds) { clock_.passed += static_cast<std::int64_t>(seconds * 1000); }

    using Test = std::function<bool(const kit::DisplayObject&)>;
    kit::DisplayObject* find(const Test& isIt) const;          // the foremost that can be seen
    kit::DisplayObject* see(std::string_view name) const;      // an object of that name, or a button with that text
    void lookFor(std::string_view name, double seconds = LONGEST_WAIT);  // until he sees it; words: `read`
    void tap(std::string_view name);                           // looks for it; an error when something covers it
    std::optional<kit::Point> reach(std::string_view name);    // where a finger touches it, if it can
    std::optional<kit::Point> reach(const kit::DisplayObject& object);
    void tapAt(kit::Point onStage);
    void drag(kit::Point from, kit::Point to);
    void drag(std::string_view name, std::string_view to);  // by its middle
    void type(const std::string& text);                     // in place of what the field holds
    kit::DisplayObject* says(std::string_view text) const;  // words that stand there just now
    kit::Point read(std::string_view text,
                    double seconds = LONGEST_WAIT);  // waits until it stands on the screen, and tells where

    void picture(const std::string& name);
    void order(const std::string& query);  // tells the local server to misbehave: "/entry/login=-3"
    void give(const std::string& things);  // the server gives him things by type: "equipment=1001,3001&items=31,31"
    void push(int message, const std::string& reply);  // lets it say unasked, in JSON, what the player would hear

    kit::Stage& stage() { return display_.stage(); }
    bool plays() const { return display_.running(); }                      // until he leaves the game
    void take(const kit::WindowEvent& event) { display_.onEvent(event); }  // as from the window
    void frame();

    bool pretends = false;  // to own what the server has never given him
    bool hurries = true;    // the next frame follows at once

private:
    kit::Point middleOf(const kit::DisplayObject& object);
    void ask(const std::string& page);
    void keepPace();

    // Each frame is as long to the game as a player's would be, and every game begins at the same noon as its server.
    struct Clock : kit::SystemClock {
        static constexpr int FRAME = 1000 / 30;
        static constexpr std::int64_t NOON = 1'798'084'800'000;
        std::int64_t ticks() const override { return passed; }
        std::int64_t wall() const override { return NOON + passed; }
        std::int64_t passed = 0;
    };

    Clock clock_;
    kit::Scheduler scheduler_{clock_};
    kit::Display display_;
    std::string folder_;
    std::shared_ptr<void> entry_;
    int number_ = 0;
};
