#pragma once

#include <memory>

#include "kit/display/Geometry.h"

namespace kit {

// Changes how an object and all in it looks: without colours, or with a glow round its outline.
class Filter {
public:
    bool isGrey = false;
    Colour glow = BLACK;
    float glowSize = 0;  // 0: none
    float glowStrength = 1;
    bool operator==(const Filter&) const = default;

    static std::shared_ptr<Filter> greyscale() { return std::make_shared<Filter>(Filter{.isGrey = true}); }
    static std::shared_ptr<Filter> glowing(Colour colour, float size = 4, float strength = 1) {
        return std::make_shared<Filter>(Filter{.glow = colour, .glowSize = size, .glowStrength = strength});
    }
};

}  // namespace kit
