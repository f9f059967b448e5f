#include "kit/display/Stroke.h"

#include <cmath>

#include "kit/display/Painter.h"

namespace kit {
namespace {

// Across the line: soft at both edges.
const Texture& ink() {
    static const TexturePtr* soft = [] {
        const std::string clear(4, '\0'), white(14 * 4, '\xFF');
        return new TexturePtr(Texture::fromPixels(1, 16, clear + white + clear));
    }();
    return **soft;
}

Point direction(Point from, Point to) {
    const float x = to.x - from.x, y = to.y - from.y, length = std::hypot(x, y);
    return length > 0 ? Point{x / length, y / length} : Point{};
}

}  // namespace

Rect Stroke::bounds() const {
    Rect all;
    for (const Knot& knot : knots)
        all = all.united({knot.at.x - knot.width / 2, knot.at.y - knot.width / 2, knot.width, knot.width});
    return all;
}

void Stroke::draw(Painter& painter, const Brush& brush) {
    Point left, right;  // the edges at the knot before; neighbours share them, so a bend has neither gap nor overlap
    for (std::size_t i = 0; i < knots.size() && knots.size() > 1; ++i) {
        const Knot& knot = knots[i];
        const Point in = direction(knots[i > 0 ? i - 1 : 0].at, knot.at);
        const Point out = direction(knot.at, knots[i + 1 < knots.size() ? i + 1 : i].at);
        const Point along = direction({}, {in.x + out.x, in.y + out.y});
        const float half = knot.width / 2;
        const Point newLeft{knot.at.x + along.y * half, knot.at.y - along.x * half};
        const Point newRight{knot.at.x - along.y * half, knot.at.y + along.x * half};
        if (i > 0) painter.quad(ink(), {left, newLeft, right, newRight}, {0, 0, 1, 1}, brush);
        left = newLeft;
        right = newRight;
    }
}

}  // namespace kit
