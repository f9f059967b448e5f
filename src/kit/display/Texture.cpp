/*
 * Cuts pictures out of surfaces, translating between pixels and display units, and finds them by
 * name. A texture works out its size, `uv_` and `drawn_` once, when it is made; a part of it is a
 * new texture on the same surface. An atlas sorts its pictures when it is made, and its searches
 * rely on that order.
 */
#include "kit/display/Texture.h"

#include <algorithm>

#include "kit/display/Surface.h"

namespace kit {

Texture::Texture(std::shared_ptr<Surface> surface, Region region, float scale)
    : surface_(std::move(surface)), region_(region), scale_(scale) {
    const Rect& pixels = region.pixels;
    if (region_.frame.isEmpty()) region_.frame = {0, 0, pixels.width, pixels.height};
    width_ = region_.frame.width / scale;
    height_ = region_.frame.height / scale;
    const auto width = static_cast<float>(surface_->width()), height = static_cast<float>(surface_->height());
    uv_ = {pixels.x / width, pixels.y / height, pixels.width / width, pixels.height / height};
    // The frame's origin is negative where a margin was trimmed. At scale 2, pixels of 20 by 10 in
    // a frame of {-4, -2, 40, 30} make a picture of 20 by 15, drawn at {2, 1, 10, 5}.
    drawn_ = {-region_.frame.x / scale, -region_.frame.y / scale, pixels.width / scale, pixels.height / scale};
}

std::shared_ptr<const Texture> Texture::part(const Rect& rect) const {
    const Rect cut = rect.intersected(drawn_);
    const Rect pixels{region_.pixels.x + (cut.x - drawn_.x) * scale_, region_.pixels.y + (cut.y - drawn_.y) * scale_,
                      cut.width * scale_, cut.height * scale_};
    // What `rect` covers beyond the pixels becomes margin again. If they lie at {2, 1, 10, 5} at
    // scale 2, {0, 0, 10, 10} keeps 16 by 10 pixels in a frame of {-4, -2, 20, 20}.
    const Rect frame{(rect.x - cut.x) * scale_, (rect.y - cut.y) * scale_, rect.width * scale_, rect.height * scale_};
    return std::make_shared<Texture>(surface_, Region{pixels, frame, region_.isOpaque}, scale_);
}

std::shared_ptr<const Texture> Texture::fromPixels(int width, int height, std::string pixels, float scale) {
    const auto surface = std::make_shared<Surface>(Surface::Size{width, height}, std::move(pixels));
    const Rect whole{0, 0, static_cast<float>(width), static_cast<float>(height)};
    return std::make_shared<Texture>(surface, Region{whole, {}}, scale);
}

std::shared_ptr<const Texture> Texture::fromColour(Colour colour, int width, int height) {
    std::string pixels;
    // The shifts yield red, green, blue and then full alpha, whatever the colour's top byte holds:
    // 0xFF8000 becomes FF 80 00 FF.
    for (int i = 0; i < width * height; ++i)
        for (const int shift : {16, 8, 0, 24}) pixels += static_cast<char>(shift == 24 ? 0xFF : colour >> shift & 0xFF);
    return fromPixels(width, height, std::move(pixels));
}

Atlas::Atlas(std::shared_ptr<Surface> surface, std::vector<Frame> frames, float scale) {
    for (Frame& frame : frames)
        pictures_.push_back({std::move(frame.name), std::make_shared<const Texture>(surface, frame.region, scale)});
    std::ranges::sort(pictures_, {}, &Picture::name);
}

TexturePtr Atlas::texture(std::string_view name) const {
    const auto found = std::ranges::lower_bound(pictures_, name, {}, &Picture::name);
    // The search stops at the first name that is not less than the wanted one, which may be a
    // different name.
    return found != pictures_.end() && found->name == name ? found->texture : nullptr;
}

std::vector<TexturePtr> Atlas::textures(std::string_view prefix) const {
    std::vector<TexturePtr> found;
    // Names with the same prefix stand side by side once sorted, so the walk ends at the first
    // that lacks it. As text, run10 comes before run2.
    for (auto at = std::ranges::lower_bound(pictures_, prefix, {}, &Picture::name);
         at != pictures_.end() && at->name.starts_with(prefix); ++at)
        found.push_back(at->texture);
    return found;
}

std::vector<std::string> Atlas::names() const {
    std::vector<std::string> all;
    for (const Picture& picture : pictures_) all.push_back(picture.name);
    return all;
}

}  // namespace kit
