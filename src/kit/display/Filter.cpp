#include "kit/display/Filter.h"

namespace kit {

std::shared_ptr<Filter> Filter::greyscale() {
    constexpr float RED = 0.3086f, GREEN = 0.6094f, BLUE = 0.082f;  // how bright the eye sees each
    return matrix({RED, GREEN, BLUE, 0, 0, RED, GREEN, BLUE, 0, 0, RED, GREEN, BLUE, 0, 0, 0, 0, 0, 1, 0});
}

std::shared_ptr<Filter> Filter::matrix(const ColourMatrix& colours) {
    auto filter = std::make_shared<Filter>();
    filter->colours = colours;
    return filter;
}

std::shared_ptr<Filter> Filter::glowing(Colour colour, float size, float strength) {
    auto filter = std::make_shared<Filter>();
    filter->glow = colour;
    filter->glowSize = size;
    filter->glowStrength = strength;
    return filter;
}

}  // namespace kit
