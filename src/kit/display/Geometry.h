#pragma once

#include <cstdint>
#include <string_view>

namespace kit {

struct Point {
    float x = 0, y = 0;
    bool operator==(const Point&) const = default;
};

struct Rect {
    float x = 0, y = 0, width = 0, height = 0;

    float right() const { return x + width; }
    float bottom() const { return y + height; }
    bool isEmpty() const { return width <= 0 || height <= 0; }
    bool contains(Point p) const { return p.x >= x && p.y >= y && p.x < right() && p.y < bottom(); }
    Rect united(const Rect& other) const;  // an empty one adds nothing
    Rect intersected(const Rect& other) const;
    bool operator==(const Rect&) const = default;
};

// x' = a·x + c·y + tx, y' = b·x + d·y + ty
struct Matrix {
    float a = 1, b = 0, c = 0, d = 1, tx = 0, ty = 0;

    Point operator*(Point p) const { return {a * p.x + c * p.y + tx, b * p.x + d * p.y + ty}; }
    Matrix operator*(const Matrix& inner) const {  // first the inner one, then this
        return {a * inner.a + c * inner.b, b * inner.a + d * inner.b,        a * inner.c + c * inner.d,
                b * inner.c + d * inner.d, a * inner.tx + c * inner.ty + tx, b * inner.tx + d * inner.ty + ty};
    }
    Matrix inverted() const;              // all zero when this one is flat
    Rect around(const Rect& rect) const;  // the upright box around the moved rectangle
};

using Colour = std::uint32_t;  // 0xRRGGBB

constexpr Colour WHITE = 0xFFFFFF;
constexpr Colour BLACK = 0x000000;

Colour readColour(std::string_view text, Colour otherwise = WHITE);  // "#FFCC00", "0xFFCC00" or "FFCC00"

}  // namespace kit
