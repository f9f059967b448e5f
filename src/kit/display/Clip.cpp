#include "kit/display/Clip.h"

#include <algorithm>

namespace kit {

Clip::Clip(std::vector<TexturePtr> frames, float framesPerSecond)
    : Image(frames.empty() ? nullptr : frames.front()), frames_(std::move(frames)) {
    setRate(framesPerSecond);
}

void Clip::stop() {
    playing_ = false;
    setFrame(0);
}

void Clip::setFrame(int frame) {
    shown_ = 0;
    if (frames_.empty()) return;
    frame_ = std::clamp(frame, 0, frames() - 1);
    setTexture(frames_[static_cast<std::size_t>(frame_)]);
}

void Clip::setFrames(std::vector<TexturePtr> frames) {
    frames_ = std::move(frames);
    durations_.assign(frames_.size(), each_);
    setFrame(0);
}

void Clip::setRate(float framesPerSecond) {
    each_ = 1.0 / std::max(framesPerSecond, 0.01f);
    durations_.assign(frames_.size(), each_);
}

void Clip::setDuration(int frame, double seconds) {
    durations_.at(static_cast<std::size_t>(frame)) = seconds;
}

void Clip::onAddedToStage() {
    timer_ = Scheduler::current().animate(life(), [this](double seconds) {
        pass(seconds);
        return true;
    });
}

void Clip::onRemovedFromStage() {
    timer_.stop();
}

void Clip::pass(double seconds) {
    if (!playing_ || frames_.empty()) return;
    const auto duration = [this] { return std::max(durations_[static_cast<std::size_t>(frame_)], 0.001); };
    shown_ += seconds;
    while (playing_ && !frames_.empty() && shown_ > duration()) {
        const double left = shown_ - duration();
        const bool isLast = frame_ + 1 >= frames();
        if (isLast && !loop)
            playing_ = false;
        else
            setFrame(isLast ? 0 : frame_ + 1);
        shown_ = left;
        if (isLast) dispatch(Event::COMPLETE);
    }
}

}  // namespace kit
