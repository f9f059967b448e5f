#pragma once

#include <array>

#include "kit/display/DrawList.h"

namespace kit {

// Draws lists with OpenGL ES 3. All quads of a list go to the card in one piece.
class Gpu {
public:
    Gpu() { create(); }
    ~Gpu();
    Gpu(const Gpu&) = delete;
    Gpu& operator=(const Gpu&) = delete;

    void create();  // again after a lost context

    static constexpr unsigned WINDOW = 0;
    void draw(const DrawList& list, unsigned texture = WINDOW);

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
