/*
 * Turns rectangles and pictures into quads in the object's own units, from 0, 0 to width_ and
 * height_, which the brush carries on to the stage. Image scales the part of the texture that
 * packing left, SlicedImage cuts it by a grid into up to nine quads, and TiledImage repeats it
 * from the left top. A change of texture alters the size only where there was no texture before.
 */
#include "kit/display/Image.h"

#include <algorithm>

#include "kit/display/Painter.h"

namespace kit {

Quad::Quad(float width, float height, Colour colour) : width_(width), height_(height) {
    tint = colour;
}

void Quad::draw(Painter& painter, const Brush& brush) {
    painter.quad(bounds(), brush);
}

Image::Image(TexturePtr texture) : Quad(0, 0), texture_(std::move(texture)) {
    fitTexture();
}

void Image::setTexture(TexturePtr texture) {
    // Must be asked before the move, which overwrites texture_.
    const bool isFirst = !texture_;
    texture_ = std::move(texture);
    if (isFirst) fitTexture();
}

void Image::fitTexture() {
    width_ = texture_ ? texture_->width() : 0;
    height_ = texture_ ? texture_->height() : 0;
}

void Image::cover(float width, float height) {
    fitTexture();
    if (width_ <= 0 || height_ <= 0) return;
    // The larger ratio leaves no gap, and both sides share the overhang: 100 by 50 in a room of
    // 200 by 200 gets scale 4, becomes 400 by 200 and starts at x = -100.
    const float scale = std::max(width / width_, height / height_);
    width_ *= scale, height_ *= scale;
    x = (width - width_) / 2, y = (height - height_) / 2;
}

void Image::draw(Painter& painter, const Brush& brush) {
    if (!texture_ || width_ == 0 || height_ == 0) return;
    // If 10 units were trimmed at the left of a texture 100 wide, an image 200 wide starts its
    // quad at 20, so the picture stays where it was.
    const float wider = width_ / texture_->width(), higher = height_ / texture_->height();
    const Rect drawn = texture_->drawn();
    painter.quad(*texture_, {drawn.x * wider, drawn.y * higher, drawn.width * wider, drawn.height * higher},
                 texture_->uv(), brush, smooth);
}

SlicedImage::SlicedImage(TexturePtr texture, const Rect& grid) : Image(std::move(texture)), grid_(grid) {}

namespace {

// Where a picture is cut along one side, and where the cuts lie when it is stretched to a length.
struct Cuts {
    float source[4], place[4];
};

Cuts cuts(float begin, float middle, float whole, float length) {
    // With edges of 10 in a whole of 40, a length of 100 puts the cuts at 0, 10, 90, 100. A length
    // of 10 has no room for 20, so squeeze is 0.5 and they lie at 0, 5, 5, 10: the middle
    // vanishes.
    const float end = whole - begin - middle;
    const float room = begin + end;
    const float squeeze = room > length && room > 0 ? length / room : 1;  // too small for both edges: they share it
    return {{0, begin, begin + middle, whole}, {0, begin * squeeze, length - end * squeeze, length}};
}

}  // namespace

void SlicedImage::draw(Painter& painter, const Brush& brush) {
    if (!texture_) return;
    const Cuts across = cuts(grid_.x, grid_.width, texture_->width(), width_);
    const Cuts down = cuts(grid_.y, grid_.height, texture_->height(), height_);
    const Rect drawn = texture_->drawn(), uv = texture_->uv();
    for (int row = 0; row < 3; ++row) {
        for (int column = 0; column < 3; ++column) {
            const Rect source{across.source[column], down.source[row],
                              across.source[column + 1] - across.source[column],
                              down.source[row + 1] - down.source[row]};
            const Rect place{across.place[column], down.place[row], across.place[column + 1] - across.place[column],
                             down.place[row + 1] - down.place[row]};
            const Rect seen = source.intersected(drawn);  // what packing trimmed away is not drawn
            // A grid that reaches the rim leaves cells without width or height. They must be
            // passed over before the divisions by the source's sides.
            if (seen.isEmpty() || place.isEmpty()) continue;
            const float wider = place.width / source.width, higher = place.height / source.height;
            painter.quad(*texture_,
                         {place.x + (seen.x - source.x) * wider, place.y + (seen.y - source.y) * higher,
                          seen.width * wider, seen.height * higher},
                         {uv.x + (seen.x - drawn.x) / drawn.width * uv.width,
                          uv.y + (seen.y - drawn.y) / drawn.height * uv.height, seen.width / drawn.width * uv.width,
                          seen.height / drawn.height * uv.height},
                         brush, smooth);
        }
    }
}

void TiledImage::draw(Painter& painter, const Brush& brush) {
    // A tile without width or height would keep the loops below from ever moving on.
    if (!texture_ || texture_->width() <= 0 || texture_->height() <= 0) return;
    const Rect uv = texture_->uv();
    const float tile = texture_->width(), high = texture_->height();
    for (float top = 0; top < height_; top += high) {
        for (float left = 0; left < width_; left += tile) {
            // The last tiles are cut, not squeezed: at width 250 a tile of 100 is drawn 100, 100
            // and 50 wide, the last with half of the uv.
            const float width = std::min(tile, width_ - left), height = std::min(high, height_ - top);
            painter.quad(*texture_, {left, top, width, height},
                         {uv.x, uv.y, uv.width * width / tile, uv.height * height / high}, brush, smooth);
        }
    }
}

}  // namespace kit
