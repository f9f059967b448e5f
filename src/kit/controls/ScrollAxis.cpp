#include "kit/controls/ScrollAxis.h"

#include <algorithm>
#include <cmath>

namespace kit {
namespace {

constexpr float RUN_ON = 0.325f;      // seconds: how far a flick carries, times its speed
constexpr float SPRING_BACK = 0.09f;  // seconds
constexpr float TURN_PAGE = 0.11f;
constexpr float FLICK = 220;        // a second: slower lets go, faster turns the page
constexpr std::int64_t PAUSE = 90;  // ms: a finger that rested this long before it left gives no swing
constexpr float AT_REST = 0.4f;

}  // namespace

void ScrollAxis::setRange(float view, float contents) {
    view_ = view;
    contents_ = contents;
    if (!moving_) position_ = held(position_);
}

float ScrollAxis::furthest() const {
    return std::max(0.f, contents_ - view_);
}

float ScrollAxis::held(float position) const {
    return std::clamp(position, 0.f, furthest());
}

int ScrollAxis::page() const {
    return view_ > 0 ? std::clamp(static_cast<int>(std::lround(position_ / view_)), 0, pages() - 1) : 0;
}

int ScrollAxis::pages() const {
    return view_ > 0 ? std::max(1, static_cast<int>(std::ceil(contents_ / view_ - 0.01f))) : 1;
}

void ScrollAxis::hold() {
    moving_ = false;
    speed_ = 0;
    pageHeld_ = page();
}

void ScrollAxis::pull(float distance, std::int64_t time) {
    const bool beyond = position_ != held(position_);
    position_ += beyond ? distance / 2 : distance;
    const auto seconds = static_cast<float>(std::max<std::int64_t>(time - lastPull_, 1)) / 1000;
    speed_ = lastPull_ ? speed_ * 0.35f + distance / std::max(seconds, 0.004f) * 0.65f : 0;
    lastPull_ = time;
}

void ScrollAxis::letGo(std::int64_t time) {
    if (time - lastPull_ > PAUSE) speed_ = 0;
    lastPull_ = 0;
    moving_ = true;
    if (position_ != held(position_)) {
        goal_ = held(position_);
        slowness_ = SPRING_BACK;
    } else if (paged_) {
        const int turn = speed_ > FLICK ? 1 : speed_ < -FLICK ? -1 : 0;
        const int nearest = std::clamp(page(), pageHeld_ - 1, pageHeld_ + 1);
        goal_ = held(static_cast<float>(turn ? pageHeld_ + turn : nearest) * view_);
        slowness_ = TURN_PAGE;
    } else {
        const float carried = position_ + speed_ * RUN_ON;
        goal_ = held(carried);
        // Keeps the finger's speed at the start also when an end is near.
        slowness_ = carried == goal_ ? RUN_ON : std::clamp((goal_ - position_) / speed_, 0.02f, RUN_ON);
    }
}

void ScrollAxis::goTo(float position, double seconds) {
    goal_ = held(position);
    slowness_ = static_cast<float>(seconds) / 5;
    moving_ = seconds > 0 && goal_ != position_;
    if (!moving_) position_ = goal_;
}

bool ScrollAxis::step(double seconds) {
    if (!moving_) return false;
    goal_ = held(goal_);
    position_ = goal_ + (position_ - goal_) * std::exp(-static_cast<float>(seconds) / slowness_);
    if (std::abs(position_ - goal_) > AT_REST) return true;
    position_ = goal_;
    moving_ = false;
    return false;
}

}  // namespace kit
