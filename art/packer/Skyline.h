#pragma once

#include <optional>
#include <vector>

#include "Picture.h"

namespace packer {

// Rectangles dropped into a box of one width, each where its top edge comes to lie highest up.
class Skyline {
public:
    explicit Skyline(int width) : width_(width), steps_{{0, 0, width}} {}

    Area place(int width, int height);
    int height() const { return height_; }

private:
    struct Step {
        int x, y, width;
    };
    std::optional<int> restingOn(std::size_t first, int width) const;

    int width_, height_ = 0;
    std::vector<Step> steps_;  // from left to right
};

struct Packing {
    int width = 0, height = 0;
    std::vector<Area> places;  // as the sizes were given
};

// The box of least area that holds all sizes; none if one side would be longer than the limit.
std::optional<Packing> packed(const std::vector<Area>& sizes, int limit);

}  // namespace packer
