#pragma once

#include "kit/display/Image.h"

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

}  // namespace game
