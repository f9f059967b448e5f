#pragma once

#include "kit/display/Gpu.h"
#include "kit/display/Painter.h"

namespace kit {

// Turns the display tree into a list of quads and has the GPU draw it, unless it is the picture that shows already.
class Renderer : public Painter {
public:
    // The window's size in pixels, and where the picture lies in it; empty: everywhere.
    void begin(int width, int height, Colour background, const Rect& picture = {});
    bool end(bool isWatched = true);  // false: nothing was drawn, because nothing has changed or nobody looks
    void forget();                    // the window may have lost its picture: draw it in any case
    void contextLost();
    std::string pixels(int width, int height) const;  // what was drawn: RGBA, rows from the top

    void quad(const Texture& texture, const Rect& place, const Rect& uv, const Brush& brush, bool smooth) override;
    void quad(const Rect& place, const Brush& brush) override;
    void quad(const Texture& texture, const Corners& own, const Rect& uv, const Brush& brush) override;
    void pushClip(const Rect& own, const Brush& brush) override;
    void popClip() override;
    bool outside(const Rect& own, const Brush& brush) const override;
    void filtered(const Filter& filter, const Rect& own, const Brush& brush, const Draw& draw) override;

private:
    void enter(const Rect& clip);

    bool isSeen(const Corners& at) const;
    bool fillsAll(const Corners& at) const;
    void glowing(const Filter& filter, const Rect& own, const Brush& brush, const Draw& draw);
    void add(DrawList::Look look, const Corners& at, const Rect& uv, const Brush& brush);

    Gpu gpu_;
    DrawList list_;                // that is being written
    unsigned target_ = 0;          // the layer that is drawn into
    std::vector<unsigned> clips_;  // within each other; the first one is the whole picture
    Rect view_;                    // the last one of them
    bool isGrey_ = false;
    DrawList shown_;
    int changes_ = -1;  // of textures, when that was drawn
};

}  // namespace kit
