#include "kit/display/Display.h"

#include <png.h>

#include <chrono>
#include <thread>

namespace kit {

Display::Display(const Window::Options& options, Scheduler& scheduler)
    : window_(options),
      scheduler_(scheduler),
      stage_(std::make_shared<Stage>(static_cast<float>(window_.width()), static_cast<float>(window_.height()))) {}

void Display::frame() {
    for (const WindowEvent& event : window_.events()) {
        if (event.kind == WindowEvent::Kind::ContextLost) renderer_.contextLost();
        if (event.kind == WindowEvent::Kind::Resized)
            stage_->resize(static_cast<float>(window_.width()), static_cast<float>(window_.height()));
        if (onEvent) onEvent(event);
    }
    scheduler_.advance();
    draw();
    window_.swap();
    stage_->endFrame();
}

void Display::draw() {
    renderer_.begin(window_.width(), window_.height(), stage_->colour);
    stage_->render(renderer_, {});
    renderer_.end();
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
    draw();
    png_image image = {};
    image.version = PNG_IMAGE_VERSION;
    image.width = static_cast<png_uint_32>(window_.width());
    image.height = static_cast<png_uint_32>(window_.height());
    image.format = PNG_FORMAT_RGBA;
    const std::string pixels = renderer_.pixels(window_.width(), window_.height());
    return png_image_write_to_file(&image, file.c_str(), 0, pixels.data(), 0, nullptr) != 0;
}

}  // namespace kit
