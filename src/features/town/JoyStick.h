#pragma once

#include <optional>
#include <string_view>

#include "kit/display/Image.h"
#include "kit/display/Sprite.h"

namespace game {

// A stick on its holder that one finger pulls about. It tells which way, and springs back when it is let go.
class JoyStick : public kit::Sprite {
public:
    static constexpr std::string_view DOUBLECLICK = "DOUBLECLICK";  // two quick taps on it

    struct Skin {
        std::string_view holder = "holder", pressed = "holder_down", stick = "stick";
    };
    JoyStick() : JoyStick(Skin()) {}
    explicit JoyStick(const Skin& skin);  // its place is the middle of the holder
    void changeSkin(const Skin& skin);

    // 0 to 1 each way.
    float velocityX() const { return stick_->x / reach_; }
    float velocityY() const { return stick_->y / reach_; }
    bool touched() const { return finger_.has_value(); }
    void rest();  // until a finger comes down on it

private:
    void feel(const kit::Touch& touch);
    void moveJoystick(kit::Point to);

    Skin skin_;
    std::optional<int> finger_;
    std::shared_ptr<kit::Image> holder_, stick_;
    float reach_ = 1;
};

}  // namespace game
