#pragma once

#include <functional>
#include <source_location>
#include <string>

#include "kit/base/Scheduler.h"
#include "kit/display/Renderer.h"
#include "kit/display/Stage.h"
#include "kit/platform/Window.h"

namespace kit {

// The window, the stage in it, and the frames that bring both up to date.
class Display {
public:
    Display(const Window::Options& options, Scheduler& scheduler);

    Window& window() { return window_; }
    Stage& stage() { return *stage_; }

    std::function<void(const WindowEvent&)> onEvent;

    void setTextScale(float scale);  // units of the stage for each one of the game's texts, so that they are sharp

    bool isWatched = true;          // else a frame is worked out as ever, but only savePicture() has it drawn
    void frame();                   // takes events, lets time pass, draws
    void run(int framesPerSecond);  // until stop()
    void stop(std::source_location who = std::source_location::current());  // the log tells who has called it
    bool running() const { return running_; }

    bool savePicture(const std::string& file);  // what the player sees, as PNG

private:
    bool draw(bool isWatched);  // false: the window shows it already, or nobody looks
    void sharpenTexts();

    Window window_;
    Scheduler& scheduler_;
    Renderer renderer_;
    std::shared_ptr<Stage> stage_;
    bool running_ = true;
    float textScale_ = 1;
    Timer sharpening_;
    Scope scope_;
};

}  // namespace kit
