#pragma once

#include <array>
#include <memory>

#include "kit/display/Geometry.h"

namespace kit {

// Changes a finished picture: its colours, or a glow round its outline.
class Filter {
public:
    // Rows for red, green, blue and opacity: four factors and what is added.
    using ColourMatrix = std::array<float, 20>;
    static constexpr ColourMatrix AS_IT_IS = {1, 0, 0, 0, 0, 0, 1, 0, 0, 0, 0, 0, 1, 0, 0, 0, 0, 0, 1, 0};

    ColourMatrix colours = AS_IT_IS;
    Colour glow = BLACK;
    float glowSize = 0;  // 0: none
    float glowStrength = 1;
    bool operator==(const Filter&) const = default;

    static std::shared_ptr<Filter> greyscale();
    static std::shared_ptr<Filter> matrix(const ColourMatrix& colours);
    static std::shared_ptr<Filter> glowing(Colour colour, float size = 4, float strength = 1);
};

}  // namespace kit
