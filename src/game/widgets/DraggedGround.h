#pragma once

#include "kit/base/Scheduler.h"
#include "kit/display/Sprite.h"
#include "kit/display/Texture.h"
#include "kit/display/Tween.h"

namespace game {

// A picture larger than the screen, with all that stands on it. A finger moves it, mostly more slowly than itself, and
// never beyond its edges.
class DraggedGround : public kit::Sprite {
public:
    DraggedGround();

    void setSize(float width, float height);  // of the picture; shows its middle, from its top
    void keepInside();                        // after somebody else has moved it

    float pace = 0.8f;   // of the finger's way; 0: it stays
    bool flies = false;  // a quick finger sends it on

    // Goes there by itself, as fast as if it had no edges. Until it arrives, fingers can't move it.
    void travelTo(kit::Point target, double seconds);

private:
    void drag(const kit::Touch& touch);
    void follow(const kit::Touch& touch);
    void fly();

    kit::Point size_;
    kit::Tween travel_;
    float finger_ = 0, follower_ = 0;  // who comes after the finger, but not as fast as a quick one
    kit::Timer follows_;
};

// A head at the edge of the screen, on the side where somebody is to be looked for. A tap leads there.
class EdgeSign : public kit::Sprite {
public:
    EdgeSign(const kit::TexturePtr& head, std::function<void()> tapped);

    void lookFor(float onScreen);  // where he is; hidden while he can be seen

private:
    std::shared_ptr<kit::DisplayObject> arrow_;
};

}  // namespace game
