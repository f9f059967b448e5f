#pragma once

#include "kit/display/Sprite.h"
#include "kit/display/Texture.h"

namespace kit {

// A sprite that is drawn once and then shown as one picture, until `refresh()`: for many small things that rarely
// change, or for what a tween changes step by step.
class Snapshot : public Sprite {
public:
    void refresh() { picture_ = nullptr; }

protected:
    void draw(Painter& painter, const Brush& brush) override;
    void onChildrenChanged() override { refresh(); }

private:
    TexturePtr picture_;
    Point corner_;         // of the picture
    float sharpness_ = 0;  // of the texts in it
};

}  // namespace kit
