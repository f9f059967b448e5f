#include "features/town/JoyStick.h"

#include <cmath>

#include "game/assets/UIAssets.h"

namespace game {

JoyStick::JoyStick(const Skin& skin) : holder_(add<kit::Image>(nullptr)), stick_(add<kit::Image>(nullptr)) {
    stick_->touchable = false;
    changeSkin(skin);
    onTouch(life(), [this](const kit::Touch& touch) { feel(touch); });
}

void JoyStick::changeSkin(const Skin& skin) {
    skin_ = skin;
    for (const auto& [image, picture] : {std::pair(holder_, skin.holder), {stick_, skin.stick}}) {
        image->setTexture(UIAssets::getTexture(picture));
        image->fitTexture();
        image->centrePivot();
    }
    reach_ = holder_->width() / 2;
    rest();
}

void JoyStick::feel(const kit::Touch& touch) {
    using Phase = kit::TouchPhase;
    if (touch.phase == Phase::Began && !finger_) {
        finger_ = touch.id;
        holder_->setTexture(UIAssets::getTexture(skin_.pressed));
        holder_->opacity = 1;
    }
    if (finger_ != touch.id) return;
    if (touch.phase != Phase::Ended && touch.phase != Phase::Cancelled) return moveJoystick(touch.at(*this));
    rest();
    if (touch.taps == 2) dispatch(DOUBLECLICK, {}, true);
}

// The finger may go further than the holder's rim, the stick may not.
void JoyStick::moveJoystick(kit::Point to) {
    const float distance = std::hypot(to.x, to.y), share = distance > reach_ ? reach_ / distance : 1;
    stick_->x = to.x * share, stick_->y = to.y * share;
}

void JoyStick::rest() {
    constexpr float UNTOUCHED = 0.75f;
    finger_.reset();
    stick_->x = stick_->y = 0;
    holder_->setTexture(UIAssets::getTexture(skin_.holder));
    holder_->opacity = UNTOUCHED;
}

}  // namespace game
