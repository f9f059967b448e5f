#pragma once

#include <string>
#include <vector>

#include "kit/base/Scheduler.h"
#include "kit/display/Image.h"
#include "kit/display/Sprite.h"

namespace game {

class BattleContext;

// A few words on a plate, over where it stands.
class GuideTip : public kit::Sprite {
public:
    explicit GuideTip(const std::string& words);
};

// A hand that taps, with a tip over it. It stands where it points, and lets touches through.
class GuideFinger : public kit::Sprite {
public:
    explicit GuideFinger(float scale, const std::string& tip = "");
};

// A hand at each soldier in view whom a tap would shoot; the words stand over the one who is nearest.
class ArrowFingers : public kit::Sprite {
public:
    ArrowFingers() { touchable = false; }
    void show(const BattleContext& battle);

private:
    std::vector<std::shared_ptr<GuideFinger>> fingers_;
};

// Light that pulses round a button.
class GuideFlicker : public kit::Image {
public:
    GuideFlicker();
    void update();  // a frame of the battle

private:
    float step_ = 0;
};

// Shows the player one of the battle's buttons after the other, each until he touches it or it is gone.
class GuideLayer : public kit::Sprite {
public:
    GuideLayer() { touchable = false; }
    void point(const std::shared_ptr<kit::DisplayObject>& target, const std::string& tip);
    void newGuid(const std::shared_ptr<kit::DisplayObject>& target);  // … for ten seconds, with the words for its kind
    void update();

private:
    std::weak_ptr<kit::DisplayObject> target_;
    std::shared_ptr<GuideFlicker> flicker_;
    kit::Timer hides_;
};

}  // namespace game
