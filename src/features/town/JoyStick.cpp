#include "features/town/JoyStick.h"

#include <cmath>

#include "game/assets/UIAssets.h"

namespace game {
namespace {

constexpr float AT_REST = 0.75f;  // its strength while nobody touches it

void dress(kit::Image& image, std::string_view picture) {
    image.setTexture(UIAssets::getTexture(picture));
    image.fitTexture();
    image.centrePivot();
}

}  // namespace

JoyStick::JoyStick(const Skin& skin)
    : holder_(add<kit::Image>(UIAssets::getTexture(skin.holder))),
      stick_(add<kit::Image>(UIAssets::getTexture(skin.stick))) {
    stick_->touchable = false;
    changeSkin(skin);
    onTouch(life(), [this](const kit::Touch& touch) { feel(touch); });
}

void JoyStick::changeSkin(const Skin& skin) {
    skin_ = skin;
    dress(*holder_, skin.holder), dress(*stick_, skin.stick);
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
    finger_.reset();
    stick_->x = stick_->y = 0;
    holder_->setTexture(UIAssets::getTexture(skin_.holder));
    holder_->opacity = AT_REST;
}

}  // namespace game
