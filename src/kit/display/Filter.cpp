/*
 * Makes shared filters: each call gives a new one with the defaults, changed only in the fields
 * for greyscale or a glow.
 */
#include "kit/display/Filter.h"

namespace kit {

std::shared_ptr<Filter> Filter::greyscale() {
    auto filter = std::make_shared<Filter>();
    filter->isGrey = true;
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
