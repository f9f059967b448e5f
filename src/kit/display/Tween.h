#pragma once

#include <functional>
#include <initializer_list>
#include <memory>
#include <optional>

#include "kit/base/Scope.h"

namespace kit {

class DisplayObject;

enum class Ease : std::uint8_t {
    Linear,
    QuadIn,
    QuadOut,
    QuadInOut,
    CubicIn,
    CubicOut,
    CubicInOut,
    QuintIn,
    QuintOut,
    QuintInOut,
    SineIn,
    SineOut,
    SineInOut,
    BackIn,
    BackOut,
    BackInOut,
    BounceIn,
    BounceOut,
    BounceInOut,
    ElasticIn,
    ElasticOut,
    ElasticInOut,
};

double eased(Ease ease, double part);  // 0 to 1 → 0 to 1, with overshoot where the ease has one

// Tweens that follow each other get delays; for one there and back: `.repeats = 1, .yoyo = true`.
struct TweenOptions {
    double seconds = 0.3;
    Ease ease = Ease::Linear;
    double delay = 0;
    int repeats = 0;    // further passes; -1: for ever
    bool yoyo = false;  // every second pass runs backwards
    std::function<void()> onStart = {}, onStep = {}, onEnd = {};
};

// Where an object's fields shall arrive. What is not named stays free for other tweens.
struct Goal {
    std::optional<float> x = {}, y = {}, scaleX = {}, scaleY = {}, rotation = {}, opacity = {}, width = {}, height = {};
};

// A running change. It lives on without the handle, and ends with its target or owner.
class Tween {
public:
    void stop();    // where it is; onEnd does not run
    void finish();  // at the goal, with onEnd
    bool running() const;

    struct State;
    explicit Tween(std::shared_ptr<State> state = nullptr) : state_(std::move(state)) {}

private:
    std::weak_ptr<State> state_;
};

// A tween that names a field which another tween of the same object moves takes it over; when that leaves the older one
// nothing to move, it is gone and its onEnd never runs.
Tween animate(const std::shared_ptr<DisplayObject>& target, const Goal& goal, TweenOptions options = {});
// Any number, step by step.
Tween animate(Life owner, double from, double to, std::function<void(double)> set, TweenOptions options = {});

void stopTweens(const DisplayObject& target);

}  // namespace kit
