#pragma once

#include <cstdint>
#include <string>
#include <vector>

namespace packer {

struct Area {
    int x = 0, y = 0, width = 0, height = 0;
};

using Pixel = std::uint32_t;  // red, green, blue, alpha in memory, colours multiplied by alpha

struct Picture {
    int width = 0, height = 0;
    std::vector<Pixel> pixels;

    // The part that is not transparent; one pixel of an empty picture.
    Area seen() const;
    // Beyond the border it goes on as at the border, so that stretching and tiling find no seam.
    Pixel at(int x, int y) const;
};

Picture readPng(const std::string& file);  // throws std::runtime_error

}  // namespace packer
