#include "kit/display/Display.h"

#include <chrono>
#include <thread>

#include "kit/display/Png.h"

namespace kit {

Display::Display(const Window::Options& options, Scheduler& scheduler)
    : window_(options),
      scheduler_(scheduler),
      stage_(std::make_shared<Stage>(static_cast<float>(window_.width()), static_cast<float>(window_.height()))) {}

void Display::frame() {
    for (const WindowEvent& event : window_.events()) {
        if (event.kind == WindowEvent::Kind::ContextLost) renderer_.contextLost();
        if (event.kind == WindowEvent::Kind::Uncovered) renderer_.forget();
        if (event.kind == WindowEvent::Kind::Resized)
            stage_->resize(static_cast<float>(window_.width()), static_cast<float>(window_.height()));
        if (onEvent) onEvent(event);
    }
    scheduler_.advance();
    if (draw()) window_.swap();
    stage_->endFrame();
}

bool Display::draw() {
    renderer_.begin(window_.width(), window_.height(), stage_->colour);
    stage_->render(renderer_, {});
    return renderer_.end();
}

void Display::run(int framesPerSecond) {
    using Clock = std::chrono::steady_clock;
    const auto length = std::chrono::microseconds(1'000'000 / framesPerSecond);
    auto next = Clock::now();
    for (running_ = true; running_;) {
        frame();
        next = std::max(next + length, Clock::now() - length);  // a late frame is not made up for
        std::this_thread::sleep_until(next);
    }
}

bool Display::savePicture(const std::string& file) {
    renderer_.forget();  // once shown, a picture can't be read any more
    draw();
    const int width = window_.width(), height = window_.height();
    return writePng(file, width, height, renderer_.pixels(width, height));
}

}  // namespace kit
