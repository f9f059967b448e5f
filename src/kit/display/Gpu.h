#pragma once

#include <array>
#include <vector>

#include "kit/display/Filter.h"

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

// Draws lists with OpenGL ES 3. All quads of a list go to the card in one piece.
class Gpu {
public:
    Gpu() { create(); }
    ~Gpu();
    Gpu(const Gpu&) = delete;
    Gpu& operator=(const Gpu&) = delete;

    void create();  // again after a lost context

    void draw(const DrawList& list);

private:
    void createSamplers();
    void makeRoom(std::size_t quads);
    void upload(const DrawList& list);
    void aimAt(const DrawList::Layer& layer, unsigned texture);
    void useProgram(const DrawList::Look& look);
    void useGlow(const DrawList::Layer& source) const;
    void use(const DrawList::Look& look, const Rect& clip, unsigned texture) const;
    void cut(const Rect& clip) const;

    std::array<unsigned, 4> programs_ = {};  // by what a look asks of them
    unsigned program_ = 0;                   // in use, for the part that is drawn just now
    unsigned vertexArray_ = 0, vertices_ = 0, indices_ = 0, apart_ = 0;
    unsigned samplers_[2] = {};  // hard and smooth
    std::size_t room_ = 0;       // quads that vertices and indices have room for
    Rect part_;                  // of the stage, that is drawn just now
    bool isWindow_ = true;       // its first row is the lowest
};

}  // namespace kit
