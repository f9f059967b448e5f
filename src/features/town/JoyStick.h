#pragma once

#include <optional>

#include "kit/display/Image.h"
#include "kit/display/Sprite.h"

namespace game {

// A stick on its holder that one finger pulls about. It tells which way, and springs back when it is let go.
class JoyStick : public kit::Sprite {
public:
    JoyStick();  // its place is the middle of the holder

    // 0 to 1 each way.
    float velocityX() const { return stick_->x / reach_; }
    float velocityY() const { return stick_->y / reach_; }
    bool touched() const { return finger_.has_value(); }
    void rest();  // until a finger comes down on it

private:
    void feel(const kit::Touch& touch);
    void moveJoystick(kit::Point to);

    std::optional<int> finger_;
    std::shared_ptr<kit::Image> holder_, stick_;
    float reach_ = 1;
};

}  // namespace game
