#pragma once

#include "kit/display/Sprite.h"

namespace game {

// A picture larger than the screen, with all that stands on it. A finger moves it, mostly more slowly than itself, and
// never beyond its edges.
class DraggedGround : public kit::Sprite {
public:
    DraggedGround();

    void setSize(float width, float height);  // of the picture; shows its middle, from its top
    void keepInside();                        // after somebody else has moved it

    float pace = 0.8f;  // of the finger's way; 0: it stays

private:
    void drag(const kit::Touch& touch);

    kit::Point size_;
};

}  // namespace game
