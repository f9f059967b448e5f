#pragma once

#include <array>
#include <cstdint>
#include <vector>

#include "kit/display/Filter.h"
#include "kit/display/Geometry.h"

namespace kit {

// Everything that one picture is made of, in the order of drawing. Equal lists make equal pictures.
struct DrawList {
    struct Vertex {
        float x, y, u, v;
        std::uint32_t colour;  // premultiplied; without opacity it adds to what lies below
    };
    using Quad = std::array<Vertex, 4>;  // left top, right top, left bottom, right bottom
    // The picture itself is the first layer. Others are drawn apart and come into it with their glow.
    struct Layer {
        Rect part;  // of the stage
        Filter filter = {};
        float scale = 1;  // of the stage's units, for the reach of a glow
        bool operator==(const Layer&) const = default;
    };
    struct Look {
        unsigned target = 0;  // the layer that it is drawn into
        unsigned source = 0;  // the finished layer that it shows; 0: the texture
        unsigned texture = 0;
        unsigned clip = 0;
        bool smooth = true, blends = true, isGrey = false;
        bool operator==(const Look&) const = default;
    };
    // Quads of one look, up to those of the next batch.
    struct Batch {
        Look look;
        std::size_t first;
        bool operator==(const Batch&) const = default;
    };

    Colour background = BLACK;
    std::vector<Layer> layers;
    std::vector<Rect> clips;
    std::vector<Batch> batches;
    std::vector<Quad> quads;

    bool operator==(const DrawList& other) const;
};

}  // namespace kit
