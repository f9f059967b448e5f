/*
 * Keeps a text with its format and box, lays it out when the result is first needed, and draws it.
 * Setters drop the layout where a change affects it, and the next call of `layout()` builds it
 * anew. Measuring, hit tests and drawing read that same layout, so they agree on where a character
 * stands.
 */
#include "kit/display/TextField.h"

#include <algorithm>
#include <cmath>

#include "kit/base/Utf8.h"
#include "kit/display/Painter.h"
#include "kit/display/TextLayout.h"

namespace kit {

TextField::TextField(std::string text, TextFormat format) : text_(std::move(text)), format_(std::move(format)) {}

const TextLayout& TextField::layout() const {
    // Glyphs are made for one sharpness, so a change of it needs a new layout although no setter
    // ran.
    if (!layout_ || layout_->sharpness != textSharpness()) {
        std::vector<TextRun> text;
        if (isHtml_)
            text = readMarkup(text_, format_);
        else
            text.push_back({.text = toUtf32(text_), .format = format_});
        const TextLayout::Options options{
            .format = format_, .outline = outlineWidth_, .wrap = wrap_, .width = boxWidth_};
        layout_ = std::make_shared<TextLayout>(std::move(text), options);
    }
    return *layout_;
}

void TextField::setText(std::string text) {
    // After HTML the same string has to be read again as plain text, so equality counts only
    // between plain texts.
    if (!isHtml_ && text == text_) return;
    text_ = std::move(text);
    isHtml_ = false;
    layout_.reset();
}

void TextField::setHtml(std::string html) {
    text_ = std::move(html);
    isHtml_ = true;
    layout_.reset();
}

void TextField::setOutline(Colour colour, float width) {
    // The colour is mixed in while drawing and needs no new layout; the width does, as the edge
    // glyphs are made with it.
    outlineColour_ = colour;
    change(outlineWidth_, width);
}

void TextField::setBox(std::optional<float> width, std::optional<float> height) {
    boxHeight_ = height;
    change(boxWidth_, width);
}

Rect TextField::textBounds() const {
    return layout().written;
}

Rect TextField::bounds() const {
    const Rect written = textBounds();
    return {boxWidth_ ? 0 : written.x, 0, boxWidth_.value_or(written.width), boxHeight_.value_or(written.height)};
}

int TextField::lines() const {
    return static_cast<int>(layout().lines.size());
}

Rect TextField::characterBounds(std::size_t index) const {
    const TextLayout& all = layout();
    // Finds the first character that starts behind `index` and steps back one. A character at 3
    // that takes two units thus answers for 3 and 4, and an index past the end gives the closing
    // entry. The first entry has index 0, so there is one to step back to.
    const auto after = std::upper_bound(all.characters.begin(), all.characters.end(), index,
                                        [](std::size_t wanted, const auto& one) { return wanted < one.index; });
    return all.box(*(after - 1));
}

std::size_t TextField::characterAt(Point own) const {
    const TextLayout& all = layout();
    // A point above the text counts for the first line, one below it for the last, and one behind
    // a line's letters for that line's last entry.
    auto line = all.lines.begin();
    while (line + 1 != all.lines.end() && own.y >= line->top + line->height) ++line;
    for (std::size_t i = line->begin; i < line->end; ++i)
        if (own.x < all.box(all.characters[i]).right()) return all.characters[i].index;
    return all.characters[line->end - 1].index;
}

std::u16string TextField::shown() const {
    return layout().shown;
}
const std::vector<TextField::Link>& TextField::links() const {
    return layout().links;
}

namespace {

// A text that is neither scaled nor turned lies on whole pixels.
Brush onPixels(Brush brush) {
    Matrix& to = brush.matrix;
    // The layout has already rounded the pens to pixels; a whole offset keeps them there. At
    // sharpness 2, a pen at 3.5 and an offset of 10.4 give 7 + 10 = 17.
    const bool isPlain = to.b == 0 && to.c == 0 && std::abs(to.a - textSharpness()) < 0.001F && to.a == to.d;
    if (isPlain) to.tx = std::round(to.tx), to.ty = std::round(to.ty);
    return brush;
}

void drawGlyph(Painter& painter, const Glyph& shape, Point pen, const Brush& ink) {
    if (!shape.picture) return;
    const Rect& place = shape.place;
    painter.quad(*shape.picture, {pen.x + place.x, pen.y + place.y, place.width, place.height}, shape.picture->uv(),
                 ink, true);
}

}  // namespace

// Reads `layout_` directly, so `draw` has to call `layout()` before.
void TextField::drawEdges(Painter& painter, Brush ink) const {
    ink.tint = mixed(ink.tint, outlineColour_);
    for (const TextLayout::Character& one : layout_->characters) drawGlyph(painter, one.edge, layout_->pen(one), ink);
}

void TextField::drawLetters(Painter& painter, const Brush& brush) const {
    for (const TextLayout::Character& one : layout_->characters) {
        const TextFormat& format = layout_->runs[one.run].format;
        const Point pen = layout_->pen(one);
        Brush ink = brush;
        ink.tint = mixed(brush.tint, format.colour);
        drawGlyph(painter, one.shape, pen, ink);
        // Each piece is as wide as the character's advance, so neighbours join. At size 28 it lies
        // 2.8 below the pen and is 1.75 thick; up to size 16 the thickness is 1.
        if (format.underline && one.advance > 0)
            painter.quad({pen.x, pen.y + format.size * 0.1f, one.advance, std::max(1.f, format.size / 16)}, ink);
    }
}

void TextField::draw(Painter& painter, const Brush& brush) {
    const TextLayout& all = layout();
    const Rect cut = bounds();
    const bool tooLarge = boxHeight_ && all.written.bottom() > cut.bottom();
    // Leaves before the clip is pushed, so that push and pop stay paired.
    if (painter.outside(all.written, brush)) return;
    if (tooLarge) painter.pushClip(cut, brush);
    const Brush own = onPixels(brush);
    if (outlineWidth_ > 0) drawEdges(painter, own);
    drawLetters(painter, own);
    if (tooLarge) painter.popClip();
}

}  // namespace kit
