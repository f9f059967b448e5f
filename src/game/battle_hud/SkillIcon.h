#pragma once

#include "kit/display/Image.h"
#include "kit/display/Sprite.h"
#include "kit/display/TextField.h"
#include "kit/display/Tween.h"

namespace game {

// The light of a button that can be used: a burst, then a ring that turns. It counts the frames of the bar.
class ReadyLight : public kit::Image {
public:
    explicit ReadyLight(float ring);  // its scale
    void start();
    void stop() { visible = false; }
    void update();

private:
    void show(const kit::TexturePtr& picture, float scale);

    float ring_;
    std::vector<kit::TexturePtr> burst_;
    int frame_ = 0;
};

// The round button of a skill, placed by its middle. A shade uncovers it from below while the skill recovers; then its
// name turns green, and a light goes round it.
class SkillIcon : public kit::Sprite {
public:
    SkillIcon(int type, int level);

    void setSkill(int type, int level);  // 0: none; the place blinks and is gone
    void setCover(double part);          // of its height
    void setReady(bool isReady);
    void update() { isShapeing_ ? tremble() : light_->update(); }  // a frame of the bar

    void maskLock();            // it stays covered until it gets another skill
    void shake(bool isAfraid);  // it trembles where it stands, and doesn't recover meanwhile

    int type() const { return type_; }
    bool isReady() const { return isReady_; }

private:
    void blinkOut();
    void tremble();

    int type_, level_;
    bool isReady_ = false, isLocked_ = false, isShapeing_ = false;
    int shakeStep_ = 0;
    kit::Point stand_;
    kit::TexturePtr mask_;
    std::shared_ptr<ReadyLight> light_;
    std::shared_ptr<kit::Image> picture_, shade_;
    std::shared_ptr<kit::TextField> name_;
    kit::Tween blink_;
};

}  // namespace game
