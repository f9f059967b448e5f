#pragma once

#include <functional>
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
    explicit Player(std::string pictures);                                              // of the game itself
    Player(std::string pictures, const std::string& order, const shell::Enter& enter);  // after an order to the server

    // Until it is true, or the player gives up with an error that names it.
    void waitFor(const std::string& what, const std::function<bool()>& isThere, double seconds = 15);
    void enterPalace();    // from the title, with a role made on the way if he has none
    void waitForPalace();  // until he is in the game, and everything stands
    void wait(double seconds);
    void skip(double seconds) { clock_.passed += static_cast<std::int64_t>(seconds * 1000); }

    kit::DisplayObject* see(std::string_view name) const;      // an object of that name, or a button with that text
    void lookFor(std::string_view name, double seconds = 15);  // until he sees it
    void tap(std::string_view name);                           // looks for it; an error when something covers it
    void tapAt(kit::Point onStage);
    void drag(kit::Point from, kit::Point to);
    void type(const std::string& text);  // in place of what the field holds
    void read(std::string_view text);    // waits until it stands somewhere on the screen

    void picture(const std::string& name);
    void order(const std::string& query);              // tells the local server to misbehave: "/entry/login=-3"
    void push(int message, const std::string& reply);  // lets it say unasked, in JSON, what the player would hear

    kit::Stage& stage() { return display_.stage(); }

    bool hurries = true;  // each frame is a thirtieth of a second to the game, however soon the next one follows

private:
    void ask(const std::string& page);

    struct Clock : kit::SystemClock {
        std::int64_t ticks() const override { return passed; }
        std::int64_t wall() const override { return start + passed; }
        std::int64_t start = SystemClock::wall(), passed = 0;
    };

    void frame();

    Clock clock_;
    kit::Scheduler scheduler_{clock_};
    kit::Display display_;
    std::string folder_;
    std::shared_ptr<void> entry_;
    int number_ = 0;
};
