#pragma once

#include <cmath>
#include <cstdint>

namespace kit {

// Scrolling in one direction, as a finger expects it: the contents follow the finger, give way at the ends, run on when
// they are let go, and come to rest at an end or at a whole page.
class ScrollAxis {
public:
    void setRange(float view, float contents);
    void setPaged(bool paged) { paged_ = paged; }

    float position() const { return position_; }
    float furthest() const;  // the position at the other end
    int page() const;
    int pages() const;

    void hold();  // a finger is put down: what moves stops
    void pull(float distance, std::int64_t time);
    void letGo(std::int64_t time);
    void goTo(float position, double seconds);  // 0: at once

    bool moving() const { return moving_; }
    float ahead() const { return moving_ ? std::abs(goal_ - position_) : 0; }  // the way that is left
    bool step(double seconds);  // moves on; false when it has come to rest

private:
    float held(float position) const;  // within the ends

    float view_ = 0, contents_ = 0, position_ = 0;
    float goal_ = 0, slowness_ = 0;  // seconds in which two thirds of the way are done
    float speed_ = 0;                // of the finger, a second
    std::int64_t lastPull_ = 0;
    int pageHeld_ = 0;
    bool paged_ = false, moving_ = false;
};

}  // namespace kit
