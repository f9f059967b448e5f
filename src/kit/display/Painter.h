#pragma once

#include <array>

#include "kit/display/DisplayObject.h"
#include "kit/display/Texture.h"

namespace kit {

// What a parent hands down to what it holds.
struct Brush {
    Matrix matrix;  // to the stage
    float opacity = 1;
    Colour tint = WHITE;
    Blend blend = Blend::Normal;
};

// Collects quads into batches: one for each run of the same surface, blending and filter.
class Painter {
public:
    virtual ~Painter() = default;

    virtual void quad(const Texture& texture, const Rect& place, const Rect& uv, const Brush& brush,
                      bool smooth = true) = 0;
    virtual void quad(const Rect& place, const Brush& brush) = 0;  // plain colour
    // Corners of their own, as strokes and particles need: left top, right top, left bottom, right bottom.
    virtual void quad(const Texture& texture, const std::array<Point, 4>& corners, const Rect& uv,
                      const Brush& brush) = 0;

    virtual void pushClip(const Rect& own, const Brush& brush) = 0;  // within the one in force
    virtual void popClip() = 0;
    virtual bool outside(const Rect& own, const Brush& brush) const = 0;  // nothing of it can be seen
};

}  // namespace kit
