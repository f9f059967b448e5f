#include "kit/display/Display.h"

#include <chrono>
#include <iostream>
#include <thread>

#include "kit/display/Glyphs.h"
#include "kit/display/Png.h"

namespace kit {

Display::Display(const Window::Options& options, Scheduler& scheduler)
    : window_(options),
      scheduler_(scheduler),
      stage_(std::make_shared<Stage>(static_cast<float>(window_.width()), static_cast<float>(window_.height()))) {
    sharpenTexts();
}

void Display::setTextScale(float scale) {
    textScale_ = scale;
    sharpenTexts();
}

void Display::sharpenTexts() {
    setTextSharpness(window_.view().scaleY * textScale_);
}

void Display::frame() {
    for (const WindowEvent& event : window_.events()) {
        if (event.kind == WindowEvent::Kind::ContextLost) renderer_.contextLost();
        if (event.kind == WindowEvent::Kind::Uncovered) renderer_.forget();
        if (event.kind == WindowEvent::Kind::Resized) {
            constexpr int HELD_STILL = 200;  // ms: letters are drawn anew when the player has found his size
            sharpening_.stop();
            sharpening_ = scheduler_.after(scope_, HELD_STILL, [this] { sharpenTexts(); });
        }
        if (onEvent) onEvent(event);
    }
    scheduler_.advance();
    if (!window_.isHidden() && draw(isWatched && !stage_->keepsPicture)) window_.swap();
    stage_->endFrame();
}

bool Display::draw(bool isWatched) {
    const Window::View view = window_.view();
    const Matrix matrix{view.scaleX, 0, 0, view.scaleY, view.left, view.top};
    renderer_.begin(view.width, view.height, stage_->colour,
                    matrix.around({0, 0, stage_->stageWidth(), stage_->stageHeight()}));
    stage_->render(renderer_, {.matrix = matrix});
    return renderer_.end(isWatched);
}

void Display::run(int framesPerSecond) {
    using Clock = std::chrono::steady_clock;
    const auto length = std::chrono::microseconds(1'000'000 / framesPerSecond);
    auto next = Clock::now();
    while (running_) {
        frame();
        next = std::max(next + length, Clock::now() - length);  // a late frame is not made up for
        std::this_thread::sleep_until(next);
    }
}

void Display::stop(std::source_location who) {
    running_ = false;
    std::clog << "ended by " << who.function_name() << '\n';
}

bool Display::savePicture(const std::string& file) {
    renderer_.forget();  // once shown, a picture can't be read any more
    draw(true);
    const Window::View view = window_.view();
    return writePng(file, view.width, view.height, renderer_.pixels(view.width, view.height));
}

}  // namespace kit
