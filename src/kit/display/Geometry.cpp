/*
 * Does the arithmetic of rectangles and matrices, and reads colours written in hexadecimal.
 */
#include "kit/display/Geometry.h"

#include <algorithm>
#include <charconv>

namespace kit {

Rect Rect::united(const Rect& other) const {
    if (isEmpty()) return other;
    if (other.isEmpty()) return *this;
    const float left = std::min(x, other.x), top = std::min(y, other.y);
    return {left, top, std::max(right(), other.right()) - left, std::max(bottom(), other.bottom()) - top};
}

// Without an overlap the size is held at 0, so the result counts as empty and never has a negative
// width.
Rect Rect::intersected(const Rect& other) const {
    const float left = std::max(x, other.x), top = std::max(y, other.y);
    return {left, top, std::max(0.F, std::min(right(), other.right()) - left),
            std::max(0.F, std::min(bottom(), other.bottom()) - top)};
}

Matrix Matrix::inverted() const {
    const float area = a * d - b * c;
    if (area == 0) return {0, 0, 0, 0, 0, 0};
    // The shift is undone too: with a = d = 2 and tx = 10 the new tx is -5, and 10 goes back to 0.
    return {d / area, -b / area, -c / area, a / area, (c * ty - d * tx) / area, (b * tx - a * ty) / area};
}

Rect Matrix::around(const Rect& rect) const {
    const Point corner = *this * Point{rect.x, rect.y};
    const float wide = a * rect.width, high = c * rect.height, down = b * rect.width, deep = d * rect.height;
    // Each side of the moved rectangle adds its negative part to left and its positive part to
    // right, which spares comparing four corners.
    const float left = std::min(wide, 0.F) + std::min(high, 0.F), right = std::max(wide, 0.F) + std::max(high, 0.F);
    const float top = std::min(down, 0.F) + std::min(deep, 0.F), bottom = std::max(down, 0.F) + std::max(deep, 0.F);
    return {corner.x + left, corner.y + top, right - left, bottom - top};
}

Colour readColour(std::string_view text, Colour otherwise) {
    if (text.starts_with('#'))
        text.remove_prefix(1);
    else if (text.starts_with("0x") || text.starts_with("0X"))
        text.remove_prefix(2);
    Colour colour = 0;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), colour, 16);
    // All of the text must be digits: "12G", an empty text or a number beyond 32 bits gives the
    // other colour.
    return error == std::errc() && end == text.data() + text.size() ? colour & WHITE : otherwise;
}

}  // namespace kit
