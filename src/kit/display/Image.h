#pragma once

#include "kit/display/DisplayObject.h"
#include "kit/display/Texture.h"

namespace kit {

// A rectangle of one colour. At opacity 0 it still takes touches.
class Quad : public DisplayObject {
public:
    Quad(float width, float height, Colour colour = WHITE);

    Rect bounds() const override { return {0, 0, width_, height_}; }
    void setWidth(float width) override { width_ = width; }
    void setHeight(float height) override { height_ = height; }

protected:
    void draw(Painter& painter, const Brush& brush) override;

    float width_, height_;
};

// A picture at the size of its texture, or stretched to another.
class Image : public Quad {
public:
    explicit Image(TexturePtr texture);

    const TexturePtr& texture() const { return texture_; }
    void setTexture(TexturePtr texture);    // keeps the size
    void fitTexture();                      // takes the size of the texture
    void cover(float width, float height);  // its middle fills that room, as large as it must be and never stretched

    bool smooth = true;  // false: hard pixels

protected:
    void draw(Painter& painter, const Brush& brush) override;

    TexturePtr texture_;
};

// A picture that stretches in the middle and keeps its edges. `grid` is the stretching middle in display units; one
// that is as high as the texture makes three slices of it. Tiles repeat the whole picture.
class SlicedImage : public Image {
public:
    SlicedImage(TexturePtr texture, const Rect& grid);

protected:
    void draw(Painter& painter, const Brush& brush) override;

private:
    Rect grid_;
};

class TiledImage : public Image {
public:
    using Image::Image;

protected:
    void draw(Painter& painter, const Brush& brush) override;
};

}  // namespace kit
