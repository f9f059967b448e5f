#pragma once

#include <optional>
#include <vector>

#include "kit/display/Painter.h"
#include "kit/display/Surface.h"

namespace kit {

// Draws the display tree with the GPU: all quads of a frame go there in one piece.
class Renderer : public Painter {
public:
    Renderer();
    ~Renderer() override;
    Renderer(const Renderer&) = delete;
    Renderer& operator=(const Renderer&) = delete;

    void begin(int width, int height, Colour background);  // pixels of the window
    void end();
    void contextLost();
    std::string pixels(int width, int height) const;  // what was drawn: RGBA, rows from the top

    void quad(const Texture& texture, const Rect& place, const Rect& uv, const Brush& brush, bool smooth) override;
    void quad(const Rect& place, const Brush& brush) override;
    void quad(const Texture& texture, const Corners& own, const Rect& uv, const Brush& brush) override;
    void pushClip(const Rect& own, const Brush& brush) override;
    void popClip() override;
    bool outside(const Rect& own, const Brush& brush) const override;
    void filtered(const Filter& filter, const Rect& own, const Brush& brush, const Draw& draw) override;
    TexturePtr painted(const Rect& own, const Brush& brush, const Draw& draw) override;

private:
    struct Vertex {
        float x, y, u, v;
        std::uint32_t colour;  // premultiplied; without opacity it adds to what lies below
    };
    struct Batch {
        unsigned texture;
        bool smooth, blends;
        std::optional<Rect> clip;
        std::size_t first;  // quad
    };
    struct Target {
        unsigned framebuffer = 0;
        Rect part;  // of the stage; the window shows it from its top
        bool isWindow = true;
    };

    void create();
    void flush();
    void drawInto(unsigned texture, const Rect& part, const Draw& draw, const Brush& brush);
    bool isSeen(const Corners& at) const;
    void cover(const Corners& at);
    void bind(const Target& target) const;
    void cut(const std::optional<Rect>& clip) const;
    Batch& batch(unsigned texture, bool smooth, bool blends);
    void add(const std::array<Point, 4>& corners, const Rect& uv, const Brush& brush);
    std::optional<Rect> clip() const { return clips_.empty() ? std::nullopt : std::optional(clips_.back()); }

    std::vector<Vertex> vertices_;
    std::vector<Batch> batches_;
    std::vector<Rect> clips_;
    Target target_;
    std::shared_ptr<Surface> white_;
    unsigned program_ = 0, filterProgram_ = 0, vertexArray_ = 0, vertexBuffer_ = 0, indexBuffer_ = 0;
    unsigned samplers_[2] = {};  // hard and smooth
    std::size_t indexed_ = 0;    // quads that the index buffer reaches
};

}  // namespace kit
