#pragma once

#include <algorithm>
#include <initializer_list>

#include "kit/display/Sprite.h"

namespace game {

// Something on a battlefield that is seen for a while and is gone by itself. What it looks like depends on its age
// alone, in game frames.
class PassingView : public kit::Sprite {
public:
    explicit PassingView(double life) : life_(life) {}

    bool pass(double frames) {  // false: it is over
        age_ += frames;
        if (age_ >= life_ || isOver()) return false;
        show(age_);
        return true;
    }

protected:
    virtual void show(double age) = 0;
    virtual bool isOver() const { return false; }
    double life() const { return life_; }

private:
    double life_, age_ = 0;
};

// The value of a curve between its points, one for each frame; the last one stays.
inline double along(std::initializer_list<double> curve, double age) {
    const auto last = static_cast<double>(curve.size() - 1);
    const double at = std::clamp(age, 0.0, last);
    const auto* point = curve.begin() + static_cast<int>(at);
    return at == last ? *point : *point + (point[1] - *point) * (at - static_cast<int>(at));
}

}  // namespace game
