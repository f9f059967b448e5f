#include "features/town/JoyStick.h"

#include <cmath>

#include "game/assets/UIAssets.h"

namespace game {
namespace {

constexpr float AT_REST = 0.75f;  // its strength while nobody touches it

std::shared_ptr<kit::Image> centred(kit::Sprite& parent, std::string_view picture) {
    const auto image = parent.add<kit::Image>(UIAssets::getTexture(picture));
    image->pivotX = image->width() / 2, image->pivotY = image->height() / 2;
    return image;
}

}  // namespace

JoyStick::JoyStick() : holder_(centred(*this, "holder")), stick_(centred(*this, "stick")) {
    reach_ = holder_->width() / 2;
    stick_->touchable = false;
    rest();
    onTouch(life(), [this](const kit::Touch& touch) { feel(touch); });
}

void JoyStick::feel(const kit::Touch& touch) {
    using Phase = kit::TouchPhase;
    if (touch.phase == Phase::Began && !finger_) {
        finger_ = touch.id;
        holder_->setTexture(UIAssets::getTexture("holder_down"));
        holder_->opacity = 1;
    }
    if (finger_ != touch.id) return;
    if (touch.phase == Phase::Ended || touch.phase == Phase::Cancelled) return rest();
    moveJoystick(touch.at(*this));
}

// The finger may go further than the holder's rim, the stick may not.
void JoyStick::moveJoystick(kit::Point to) {
    const float distance = std::hypot(to.x, to.y), share = distance > reach_ ? reach_ / distance : 1;
    stick_->x = to.x * share, stick_->y = to.y * share;
}

void JoyStick::rest() {
    finger_.reset();
    stick_->x = stick_->y = 0;
    holder_->setTexture(UIAssets::getTexture("holder"));
    holder_->opacity = AT_REST;
}

}  // namespace game
