#pragma once

#include <vector>

#include "kit/display/DisplayObject.h"

namespace kit {

// A line through points, each as thick as it says. Its colour is its tint; `Filter::glowing` makes it shine.
class Stroke : public DisplayObject {
public:
    struct Knot {
        Point at;
        float width;
    };
    std::vector<Knot> knots;  // change them at will: they are read in each frame

    Rect bounds() const override;
    DisplayObject* hit(Point) override { return nullptr; }

protected:
    void draw(Painter& painter, const Brush& brush) override;
};

}  // namespace kit
