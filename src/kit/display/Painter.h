#pragma once

#include <array>
#include <functional>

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

// One colour seen through the other.
constexpr Colour mixed(Colour one, Colour other) {
    if (one == WHITE) return other;
    if (other == WHITE) return one;
    const auto part = [&](int shift) { return ((one >> shift & 0xFF) * (other >> shift & 0xFF) / 255) << shift; };
    return part(16) | part(8) | part(0);
}

// Collects quads into batches: one for each run of the same surface and blending.
class Painter {
public:
    virtual ~Painter() = default;

    virtual void quad(const Texture& texture, const Rect& place, const Rect& uv, const Brush& brush, bool smooth) = 0;
    virtual void quad(const Rect& place, const Brush& brush) = 0;  // plain colour
    // Corners of their own, as strokes and particles need: left top, right top, left bottom, right bottom.
    using Corners = std::array<Point, 4>;
    virtual void quad(const Texture& texture, const Corners& own, const Rect& uv, const Brush& brush) = 0;

    virtual void pushClip(const Rect& own, const Brush& brush) = 0;  // within the one in force
    virtual void popClip() = 0;
    virtual bool outside(const Rect& own, const Brush& brush) const = 0;  // nothing of it can be seen

    // Draws something by itself and then, changed, into the picture.
    using Draw = std::function<void(Painter& painter, const Brush& brush)>;
    virtual void filtered(const Filter& filter, const Rect& own, const Brush& brush, const Draw& draw) = 0;
};

}  // namespace kit
