#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "kit/display/Geometry.h"

namespace kit {

// Pixels in the GPU's memory. They come back after a lost context: by their own `restore` where one is set (a file that
// is read again), else from a copy kept in memory.
class Surface;

// A texture as the art packer writes it: "CCTX", format, size, pixels. Null when the bytes are none or are cut short.
// `restore` reads them again after a lost context.
std::shared_ptr<Surface> readSurface(std::string_view bytes, std::function<std::string()> restore = {});

// Sends a slice of the textures that wait to the GPU, about a millisecond's work. True when none waits any more. What
// is drawn before that goes there at once, and may hold up the frame.
bool uploadNextTexture();

// A picture that can be drawn: a rectangle of a surface, with the transparent frame that packing trimmed away. All
// sizes are in display units: pixels divided by the texture's scale. Pictures share ownership of the surface, so one
// in use never dangles.
class Texture {
public:
    struct Region {
        Rect pixels;  // on the surface
        Rect frame;   // the untrimmed picture, relative to the region; empty: not trimmed
    };

    Texture(std::shared_ptr<Surface> surface, Region region, float scale);

    float width() const;  // of the untrimmed picture
    float height() const;
    float scale() const { return scale_; }
    const std::shared_ptr<Surface>& surface() const { return surface_; }
    Rect uv() const { return uv_; }        // 0 to 1 on the surface
    Rect drawn() const { return drawn_; }  // where the pixels lie in the untrimmed picture

    // A part of this picture, in display units of the untrimmed picture.
    std::shared_ptr<const Texture> part(const Rect& rect) const;

    // Premultiplied RGBA, rows from the top. For pictures made at run time; `pixels` is copied.
    static std::shared_ptr<const Texture> fromPixels(int width, int height, const std::uint8_t* pixels,
                                                     float scale = 1);
    static std::shared_ptr<const Texture> fromColour(Colour colour, int width = 1, int height = 1);

private:
    std::shared_ptr<Surface> surface_;
    Region region_;
    Rect uv_, drawn_;
    float scale_;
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
    std::vector<std::string> names(std::string_view prefix = {}) const;

private:
    struct Picture {
        std::string name;
        TexturePtr texture;
    };
    std::vector<Picture> pictures_;  // sorted by name
};

}  // namespace kit
