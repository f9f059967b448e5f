/*
 * Records a picture as a DrawList and hands it to the card only if it differs from the one shown.
 * begin() empties the list, the drawing calls fill it, and end() compares and draws. Each quad is
 * put on the stage, dropped if it lies outside view_, and joined by add() to a batch under the
 * current target, clip and greyness. Those three are state that clips and filters change and must
 * put back.
 */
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

// Multiplies the colour by the opacity and swaps its outer bytes. 0xFF8000 at opacity 0.5 has 128
// as opacity and gives 0x80004080; with Blend::Add the top byte is 0 instead.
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
    // A new context shows nothing yet, so even an equal list has to be drawn again.
    forget();
}

void Renderer::begin(int width, int height, Colour background, const Rect& picture) {
    const Rect window{0, 0, static_cast<float>(width), static_cast<float>(height)};
    list_.background = background;
    list_.layers = {{.part = window}};
    // After the swap in end() this list still holds an earlier picture. Clearing it keeps its
    // memory for the new one.
    list_.batches.clear();
    list_.quads.clear();
    view_ = picture.isEmpty() ? window : picture;
    list_.clips = {view_};
    clips_ = {0};
}

bool Renderer::end(bool isWatched) {
    // Forgetting makes sure that the first picture that is watched again gets drawn.
    if (!isWatched) return forget(), false;
    const int changes = Surface::changes();
    // The list knows textures only by number, so a change in what a surface holds must be asked
    // for separately.
    if (changes == changes_ && list_ == shown_) return false;
    gpu_.draw(list_);
    std::swap(shown_, list_);
    changes_ = changes;
    return true;
}

std::string Renderer::pixels(int width, int height) const {
    const std::size_t row = static_cast<std::size_t>(width) * 4;
    std::string upsideDown(row * static_cast<std::size_t>(height), '\0'), all;
    glReadPixels(0, 0, width, height, GL_RGBA, GL_UNSIGNED_BYTE, upsideDown.data());
    // OpenGL gives the lowest row first, so the rows are copied from the last to the first.
    for (std::size_t at = upsideDown.size(); at > 0; at -= row) all.append(upsideDown, at - row, row);
    return all;
}

// Compares the upright box around the corners with the view. A turned quad may pass though it is
// not visible, but no visible one is dropped; one that merely touches the edge is not seen.
bool Renderer::isSeen(const Corners& at) const {
    const auto lowest = [](float a, float b, float c, float d) { return std::min(std::min(a, b), std::min(c, d)); };
    const auto highest = [](float a, float b, float c, float d) { return std::max(std::max(a, b), std::max(c, d)); };
    return highest(at[0].x, at[1].x, at[2].x, at[3].x) > view_.x &&
           highest(at[0].y, at[1].y, at[2].y, at[3].y) > view_.y &&
           lowest(at[0].x, at[1].x, at[2].x, at[3].x) < view_.right() &&
           lowest(at[0].y, at[1].y, at[2].y, at[3].y) < view_.bottom();
}

// Nothing of what was drawn before can be seen beside it.
bool Renderer::fillsAll(const Corners& at) const {
    constexpr float ALMOST = 0.49F;  // of a pixel
    const Rect& all = list_.clips.front();
    const auto fills = [&](Point first, Point last) {
        return first.x <= all.x + ALMOST && first.y <= all.y + ALMOST && last.x >= all.right() - ALMOST &&
               last.y >= all.bottom() - ALMOST;
    };
    // Both the quad and the clip in force must cover the whole picture. In a layer of its own a
    // quad covers nothing yet, hence the test for target 0.
    const bool isUpright = at[0].x == at[2].x && at[0].y == at[1].y;
    return isUpright && target_ == 0 && fills(at[0], at[3]) &&
           fills({view_.x, view_.y}, {view_.right(), view_.bottom()});
}

void Renderer::add(DrawList::Look look, const Corners& at, const Rect& uv, const Brush& brush) {
    look.target = target_;
    look.clip = clips_.back();
    look.isGrey = isGrey_;
    look.blends |= brush.blend == Blend::Add || brush.opacity < 1 || !fillsAll(at);
    // An opaque quad over everything hides all that came before, so the list starts afresh. The
    // clips stay, because clips_ holds indices into them.
    if (!look.blends) {
        list_.quads.clear();
        list_.batches.clear();
        list_.layers.resize(1);
    }
    // Only the last batch can be continued; joining an earlier one would change the order of
    // drawing.
    if (list_.batches.empty() || list_.batches.back().look != look) list_.batches.push_back({look, list_.quads.size()});
    const std::uint32_t colour = shade(brush);
    list_.quads.push_back({{{at[0].x, at[0].y, uv.x, uv.y, colour},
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
    // Plain colour is a white texture under the brush's tint, so it goes the same way as pictures
    // do.
    const Texture& white = plainWhite();
    add({.texture = white.surface()->id(), .blends = false}, at, white.uv(), brush);
}

void Renderer::quad(const Texture& texture, const Corners& own, const Rect& uv, const Brush& brush) {
    Corners at;
    std::transform(own.begin(), own.end(), at.begin(), [&](Point p) { return brush.matrix * p; });
    if (isSeen(at)) add({.texture = texture.surface()->id()}, at, uv, brush);
}

void Renderer::enter(const Rect& clip) {
    // The list of clips only grows during a picture, so the indices in batches and in clips_ stay
    // valid.
    if (list_.clips.back() != clip) list_.clips.push_back(clip);
    clips_.push_back(static_cast<unsigned>(list_.clips.size()) - 1);
    view_ = clip;
}

void Renderer::pushClip(const Rect& own, const Brush& brush) {
    // Cut with the view, so an inner clip can never show more than the outer one.
    enter(brush.matrix.around(own).intersected(view_));
}

void Renderer::popClip() {
    // Needs a pushClip() before it: the lowest entry, from begin(), must remain for the next line.
    clips_.pop_back();
    view_ = list_.clips[clips_.back()];
}

bool Renderer::outside(const Rect& own, const Brush& brush) const {
    return !isSeen(corners(own, brush.matrix));
}

void Renderer::filtered(const Filter& filter, const Rect& own, const Brush& brush, const Draw& draw) {
    const auto drawIt = [&](Painter&, const Brush& into) {
        // Greyness is inherited by all that is drawn inside, and the old state returns afterwards.
        const bool wasGrey = std::exchange(isGrey_, isGrey_ || filter.isGrey);
        draw(*this, into);
        isGrey_ = wasGrey;
    };
    filter.glowSize > 0 ? glowing(filter, own, brush, drawIt) : drawIt(*this, brush);
}

void Renderer::glowing(const Filter& filter, const Rect& own, const Brush& brush, const Draw& draw) {
    const float reach = filter.glowSize;
    const Rect wanted =
        brush.matrix.around({own.x - reach, own.y - reach, own.width + 2 * reach, own.height + 2 * reach});
    // Rounded outwards to whole units, from 10.3 and 20.6 to 10 and 21, then cut to the layer that
    // it will be drawn into.
    const float left = std::floor(wanted.x), top = std::floor(wanted.y);
    const Rect box = Rect{left, top, std::ceil(wanted.right()) - left, std::ceil(wanted.bottom()) - top}.intersected(
        list_.layers[target_].part);
    const Corners at = corners(box, {});
    if (box.isEmpty() || !isSeen(at)) return;

    const auto layer = static_cast<unsigned>(list_.layers.size());
    const std::size_t before = list_.quads.size();
    list_.layers.push_back({.part = box, .filter = filter, .scale = std::hypot(brush.matrix.a, brush.matrix.b)});
    const unsigned target = std::exchange(target_, layer);
    // Replaces the clip in force instead of narrowing it, so that things just outside the view can
    // still glow into it.
    enter(box);
    // Opacity and blending are left out here and applied once, when the finished layer is drawn.
    // Otherwise overlapping parts would shine through each other.
    draw(*this, {.matrix = brush.matrix, .tint = brush.tint});  // a glow keeps its own colour
    popClip();
    // Target and clip must be the outer ones again before add(), which records the layer's quad
    // under them.
    target_ = target;
    // Nothing empties the quads while the target is a layer, so an equal count means that nothing
    // was drawn and the layer need not be shown.
    if (list_.quads.size() > before)
        add({.source = layer}, at, {0, 0, 1, 1}, {.opacity = brush.opacity, .blend = brush.blend});
}

}  // namespace kit
