#pragma once

#include <string>

#include "kit/display/Image.h"
#include "kit/display/Sprite.h"

namespace game {

// A hand that taps, with a few words over it. It stands where it points, and lets touches through.
class GuideFinger : public kit::Sprite {
public:
    explicit GuideFinger(float scale, const std::string& tip = "");
};

// Light that pulses round a button.
class GuideFlicker : public kit::Image {
public:
    GuideFlicker();
    void update();  // a frame of the battle

private:
    float step_ = 0;
};

// Shows the player one button after the other, each until he touches it or it is gone.
class GuideLayer : public kit::Sprite {
public:
    GuideLayer() { touchable = false; }
    void newGuid(const std::shared_ptr<kit::DisplayObject>& target, const std::string& tip);
    void update();

private:
    std::weak_ptr<kit::DisplayObject> target_;
    std::shared_ptr<GuideFlicker> flicker_;
};

}  // namespace game
