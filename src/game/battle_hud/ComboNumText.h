#pragma once

#include "kit/display/Sprite.h"
#include "kit/display/TextField.h"

namespace game {

// Counts the player's hits beside a word; shown from the second one on. Placed by the upper left corner of the word.
class ComboNumText : public kit::Sprite {
public:
    enum Kind { ARROWS, SWIPE };
    explicit ComboNumText(Kind kind);

    void hitArrow();  // the count ends some time after the last one
    void hitSweep();  // nothing ends it
    void update();    // a frame of the battle's bar

private:
    void count();

    std::shared_ptr<kit::TextField> number_;
    float restY_;
    int combo_ = 0, frame_ = 0;
};

}  // namespace game
