#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "kit/display/Geometry.h"

namespace kit {

class Surface;

// A picture that can be drawn: a rectangle of a surface, with the transparent frame that packing trimmed away. All
// sizes are in display units: pixels divided by the texture's scale. Pictures share ownership of the surface, so one
// in use never dangles.
class Texture {
public:
    struct Region {
        Rect pixels;            // on the surface
        Rect frame;             // the untrimmed picture, relative to the region; empty: not trimmed
        bool isOpaque = false;  // nothing shines through its pixels
    };

    Texture(std::shared_ptr<Surface> surface, Region region, float scale);

    float width() const { return width_; }  // of the untrimmed picture
    float height() const { return height_; }
    const std::shared_ptr<Surface>& surface() const { return surface_; }
    bool isOpaque() const { return region_.isOpaque; }
    const Rect& uv() const { return uv_; }        // 0 to 1 on the surface
    const Rect& drawn() const { return drawn_; }  // where the pixels lie in the untrimmed picture

    // A part of this picture, in display units of the untrimmed picture.
    std::shared_ptr<const Texture> part(const Rect& rect) const;

    // For pictures made at run time: premultiplied RGBA, rows from the top.
    static std::shared_ptr<const Texture> fromPixels(int width, int height, std::string pixels, float scale = 1);
    static std::shared_ptr<const Texture> fromColour(Colour colour, int width = 1, int height = 1);

private:
    std::shared_ptr<Surface> surface_;
    Region region_;
    float scale_, width_, height_;
    Rect uv_, drawn_;
};

using TexturePtr = std::shared_ptr<const Texture>;

// Named pictures on one surface.
class Atlas {
public:
    struct Frame {
        std::string name;
        Texture::Region region;
    };

    Atlas(std::shared_ptr<Surface> surface, std::vector<Frame> frames, float scale);

    TexturePtr texture(std::string_view name) const;                  // null when there is none
    std::vector<TexturePtr> textures(std::string_view prefix) const;  // in the order of their names as text
    std::vector<std::string> names() const;

private:
    struct Picture {
        std::string name;
        TexturePtr texture;
    };
    std::vector<Picture> pictures_;  // sorted by name
};

}  // namespace kit
