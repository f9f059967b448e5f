#pragma once

namespace game {

// Two numbers that grow from 0 to what was won, the larger ones a little longer.
class CountUp {
public:
    CountUp() = default;
    CountUp(int exp, int gold);

    bool next();  // a frame; false: they are there
    int exp() const { return exp_.shown; }
    int gold() const { return gold_.shown; }

private:
    struct Number {
        int goal = 0, shown = 0, step = 0;
    };
    Number exp_, gold_;
    int frames_ = 0;
};

}  // namespace game
