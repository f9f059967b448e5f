#include "kit/display/Renderer.h"

#include <GLES3/gl3.h>

#include <algorithm>
#include <cmath>
#include <utility>

#include "kit/display/Glyphs.h"
#include "kit/display/Surface.h"

namespace kit {
namespace {

Renderer::Corners corners(const Rect& r, const Matrix& matrix) {
    return {matrix * Point{r.x, r.y}, matrix * Point{r.right(), r.y}, matrix * Point{r.x, r.bottom()},
            matrix * Point{r.right(), r.bottom()}};
}

std::uint32_t shade(const Brush& brush) {
    const auto opacity = static_cast<std::uint32_t>(std::clamp(brush.opacity, 0.f, 1.f) * 255 + 0.5f);
    const auto part = [&](int shift) { return (brush.tint >> shift & 0xFF) * opacity / 255; };
    return part(16) | part(8) << 8 | part(0) << 16 | (brush.blend == Blend::Add ? 0 : opacity) << 24;
}

}  // namespace

void Renderer::forget() {
    changes_ = -1;
}

void Renderer::contextLost() {
    Surface::contextLost();
    gpu_.create();
    forget();
}

Renderer::Page Renderer::blankPage(const Rect& part) {
    Page page;
    page.list.layers = {{.part = part}};
    page.list.clips = {part};
    page.clips = {0};
    page.view = part;
    return page;
}

void Renderer::begin(int width, int height, Colour background, const Rect& picture) {
    std::vector<DrawList::Quad> room = std::move(page_.list.quads);  // as large as the last one needed
    room.clear();
    page_ = blankPage({0, 0, static_cast<float>(width), static_cast<float>(height)});
    if (!picture.isEmpty()) page_.list.clips = {picture}, page_.view = picture;
    page_.list.background = background;
    page_.list.quads = std::move(room);
}

bool Renderer::end(bool isWatched) {
    if (!isWatched) return forget(), false;
    const int changes = Surface::changes();
    if (changes == changes_ && page_.list == shown_) return false;
    gpu_.draw(page_.list);
    std::swap(shown_, page_.list);
    changes_ = changes;
    return true;
}

std::string Renderer::pixels(int width, int height) const {
    const std::size_t row = static_cast<std::size_t>(width) * 4;
    std::string upsideDown(row * static_cast<std::size_t>(height), '\0'), all;
    glReadPixels(0, 0, width, height, GL_RGBA, GL_UNSIGNED_BYTE, upsideDown.data());
    for (std::size_t at = upsideDown.size(); at > 0; at -= row) all.append(upsideDown, at - row, row);
    return all;
}

bool Renderer::isSeen(const Corners& at) const {
    const auto lowest = [](float a, float b, float c, float d) { return std::min(std::min(a, b), std::min(c, d)); };
    const auto highest = [](float a, float b, float c, float d) { return std::max(std::max(a, b), std::max(c, d)); };
    const Rect& view = page_.view;
    return highest(at[0].x, at[1].x, at[2].x, at[3].x) > view.x &&
           highest(at[0].y, at[1].y, at[2].y, at[3].y) > view.y &&
           lowest(at[0].x, at[1].x, at[2].x, at[3].x) < view.right() &&
           lowest(at[0].y, at[1].y, at[2].y, at[3].y) < view.bottom();
}

// Nothing of what was drawn before can be seen beside it.
bool Renderer::fillsAll(const Corners& at) const {
    constexpr float ALMOST = 0.49F;  // of a pixel
    const Rect& all = page_.list.clips.front();
    const auto fills = [&](Point first, Point last) {
        return first.x <= all.x + ALMOST && first.y <= all.y + ALMOST && last.x >= all.right() - ALMOST &&
               last.y >= all.bottom() - ALMOST;
    };
    const Rect& view = page_.view;
    const bool isUpright = at[0].x == at[2].x && at[0].y == at[1].y;
    return isUpright && page_.target == 0 && fills(at[0], at[3]) &&
           fills({view.x, view.y}, {view.right(), view.bottom()});
}

void Renderer::add(DrawList::Look look, const Corners& at, const Rect& uv, const Brush& brush) {
    DrawList& list = page_.list;
    look.target = page_.target;
    look.clip = page_.clips.back();
    look.isGrey = page_.isGrey;
    look.blends |= brush.blend == Blend::Add || brush.opacity < 1 || !fillsAll(at);
    if (!look.blends) list.quads.clear(), list.batches.clear(), list.layers.resize(1);
    if (list.batches.empty() || list.batches.back().look != look) list.batches.push_back({look, list.quads.size()});
    const std::uint32_t colour = shade(brush);
    list.quads.push_back({{{at[0].x, at[0].y, uv.x, uv.y, colour},
                           {at[1].x, at[1].y, uv.right(), uv.y, colour},
                           {at[2].x, at[2].y, uv.x, uv.bottom(), colour},
                           {at[3].x, at[3].y, uv.right(), uv.bottom(), colour}}});
}

void Renderer::quad(const Texture& texture, const Rect& place, const Rect& uv, const Brush& brush, bool smooth) {
    const Corners at = corners(place, brush.matrix);
    if (!isSeen(at)) return;
    add({.texture = texture.surface()->id(), .smooth = smooth, .blends = !texture.isOpaque()}, at, uv, brush);
}

void Renderer::quad(const Rect& place, const Brush& brush) {
    const Corners at = corners(place, brush.matrix);
    if (!isSeen(at)) return;
    const Texture& white = plainWhite();
    add({.texture = white.surface()->id(), .blends = false}, at, white.uv(), brush);
}

void Renderer::quad(const Texture& texture, const Corners& own, const Rect& uv, const Brush& brush) {
    Corners at;
    std::transform(own.begin(), own.end(), at.begin(), [&](Point p) { return brush.matrix * p; });
    if (isSeen(at)) add({.texture = texture.surface()->id()}, at, uv, brush);
}

void Renderer::enter(const Rect& clip) {
    if (page_.list.clips.back() != clip) page_.list.clips.push_back(clip);
    page_.clips.push_back(static_cast<unsigned>(page_.list.clips.size()) - 1);
    page_.view = clip;
}

void Renderer::pushClip(const Rect& own, const Brush& brush) {
    enter(brush.matrix.around(own).intersected(page_.view));
}

void Renderer::popClip() {
    page_.clips.pop_back();
    page_.view = page_.list.clips[page_.clips.back()];
}

bool Renderer::outside(const Rect& own, const Brush& brush) const {
    return !isSeen(corners(own, brush.matrix));
}

void Renderer::filtered(const Filter& filter, const Rect& own, const Brush& brush, const Draw& draw) {
    const auto drawIt = [&](Painter&, const Brush& into) {
        const bool wasGrey = std::exchange(page_.isGrey, page_.isGrey || filter.isGrey);
        draw(*this, into);
        page_.isGrey = wasGrey;
    };
    filter.glowSize > 0 ? glowing(filter, own, brush, drawIt) : drawIt(*this, brush);
}

void Renderer::glowing(const Filter& filter, const Rect& own, const Brush& brush, const Draw& draw) {
    const float reach = filter.glowSize;
    const Rect wanted =
        brush.matrix.around({own.x - reach, own.y - reach, own.width + 2 * reach, own.height + 2 * reach});
    const float left = std::floor(wanted.x), top = std::floor(wanted.y);
    const Rect box = Rect{left, top, std::ceil(wanted.right()) - left, std::ceil(wanted.bottom()) - top}.intersected(
        page_.list.layers[page_.target].part);
    const Corners at = corners(box, {});
    if (box.isEmpty() || !isSeen(at)) return;

    const auto layer = static_cast<unsigned>(page_.list.layers.size());
    const std::size_t before = page_.list.quads.size();
    page_.list.layers.push_back({.part = box, .filter = filter, .scale = std::hypot(brush.matrix.a, brush.matrix.b)});
    const unsigned target = std::exchange(page_.target, layer);
    enter(box);
    draw(*this, {.matrix = brush.matrix, .tint = brush.tint});  // a glow keeps its own colour
    popClip();
    page_.target = target;
    if (page_.list.quads.size() > before)
        add({.source = layer}, at, {0, 0, 1, 1}, {.opacity = brush.opacity, .blend = brush.blend});
}

TexturePtr Renderer::painted(const Rect& own, const Brush& brush, const Draw& draw) {
    constexpr float LARGEST = 4096;
    const float wanted = std::hypot(brush.matrix.a, brush.matrix.b);
    const float scale = std::min(wanted > 0 ? wanted : 1, LARGEST / std::max(own.width, own.height));
    const Rect part{own.x * scale, own.y * scale, std::ceil(own.width * scale), std::ceil(own.height * scale)};
    const auto surface = std::make_shared<Surface>(static_cast<int>(part.width), static_cast<int>(part.height));

    Page page = std::exchange(page_, blankPage(part));
    draw(*this, {.matrix = {scale, 0, 0, scale, 0, 0}});
    gpu_.draw(page_.list, surface->id());
    page_ = std::move(page);
    return std::make_shared<Texture>(surface, Texture::Region{{0, 0, part.width, part.height}, {}}, scale);
}

}  // namespace kit
