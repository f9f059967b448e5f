#include "kit/display/TextField.h"

#include <algorithm>

#include "kit/base/Utf8.h"
#include "kit/display/Glyphs.h"
#include "kit/display/Markup.h"
#include "kit/display/Painter.h"

namespace kit {
namespace {

constexpr std::u32string_view NEVER_FIRST = U"，。！？；：、）》」』】”’%,.!?;:)", NEVER_LAST = U"（《「『【“‘(";

bool isLatin(char32_t c) {
    return c > ' ' && c < 0x2E80 && c != 0xA0;
}

bool mayBreakBetween(char32_t before, char32_t after) {
    if (before == ' ') return true;
    if (NEVER_FIRST.find(after) != NEVER_FIRST.npos || NEVER_LAST.find(before) != NEVER_LAST.npos) return false;
    return !(isLatin(before) && isLatin(after));
}

std::size_t units(char32_t c) {
    return c > 0xFFFF ? 2 : 1;
}

}  // namespace

struct TextField::Layout {
    struct Character {
        char32_t code;
        std::size_t run;
        std::size_t index;  // UTF-16
        Glyph shape = {}, edge = {};
        float advance = 0, x = 0;
        std::size_t line = 0;
    };
    struct Line {
        std::size_t begin, end;  // characters
        float top, height, baseline, left, width;
    };

    std::vector<MarkedText::Run> runs;
    std::vector<Character> characters;  // and one without width at the end
    std::vector<Line> lines;
    std::vector<Link> links;
    std::u16string shown;
    Rect written;

    Point pen(const Character& one) const {
        return {lines[one.line].left + one.x, lines[one.line].top + lines[one.line].baseline};
    }
    Rect box(const Character& one) const {
        const Line& line = lines[one.line];
        return {line.left + one.x, line.top, one.advance, line.height};
    }

    void read(const MarkedText& text, const TextFormat& format, float outline) {
        runs = text.runs;
        runs.push_back({.text = {}, .format = format});
        std::size_t index = 0;
        for (std::size_t run = 0; run + 1 < runs.size(); ++run) {
            const std::size_t begin = index;
            for (const char32_t code : runs[run].text) {
                if (code == '\r') continue;
                Character& one = characters.emplace_back(code, run, index);
                if (code != '\n') draw(one, runs[run].format, outline);
                index += units(code);
                shown += toUtf16(toUtf8(code));
            }
            if (!runs[run].href.empty()) links.push_back({runs[run].href, begin, index});
        }
        characters.push_back({.code = 0, .run = runs.size() > 1 ? runs.size() - 2 : 0, .index = index});
    }

    static void draw(Character& one, const TextFormat& format, float outline) {
        one.shape = glyph(one.code, format);
        if (outline > 0) one.edge = glyph(one.code, format, outline);
        one.advance = one.shape.advance + format.letterSpacing;
    }

    void breakLines(std::optional<float> wrap) {
        std::size_t begin = 0, opening = 0;  // where this line may end
        float x = 0;
        for (std::size_t i = 0; i < characters.size(); ++i) {
            const Character& one = characters[i];
            if (i > begin && mayBreakBetween(characters[i - 1].code, one.code)) opening = i;
            const bool isInk = one.advance > 0 && one.code != ' ';
            if (wrap && i > begin && isInk && x + one.advance > *wrap + 0.01f) {
                const std::size_t end = opening > begin ? opening : i;
                addLine(begin, end);
                begin = i = end;
                x = 0;
            }
            characters[i].x = x;
            x += characters[i].advance;
            if (characters[i].code == '\n') {
                addLine(begin, i + 1);
                begin = i + 1;
                x = 0;
            }
        }
        addLine(begin, characters.size());
    }

    void addLine(std::size_t begin, std::size_t end) {
        const float top =
            lines.empty() ? 0 : lines.back().top + lines.back().height + runs[characters[begin].run].format.leading;
        Line line{.begin = begin, .end = end, .top = top, .height = 0, .baseline = 0, .left = 0, .width = 0};
        for (std::size_t i = begin; i < end; ++i) {
            Character& one = characters[i];
            one.line = lines.size();
            const LineSize size = lineSize(runs[one.run].format);
            line.height = std::max(line.height, size.height);
            line.baseline = std::max(line.baseline, size.baseline);
            if (one.code != ' ') line.width = std::max(line.width, one.x + one.advance);
        }
        lines.push_back(line);
    }

    void align(Align align, std::optional<float> width) {
        float widest = 0;
        for (const Line& line : lines) widest = std::max(widest, line.width);
        const float room = width.value_or(widest);
        for (Line& line : lines) {
            if (align == Align::Centre) line.left = (room - line.width) / 2;
            if (align == Align::Right) line.left = room - line.width;
            written = written.united({line.left, line.top, std::max(line.width, 0.01f), line.height});
        }
    }
};

TextField::TextField(std::string text, TextFormat format) : text_(std::move(text)), format_(std::move(format)) {}

const TextField::Layout& TextField::layout() const {
    if (layout_) return *layout_;
    layout_ = std::make_shared<Layout>();
    layout_->read(isHtml_ ? readMarkup(text_, format_) : MarkedText{{{.text = toUtf32(text_), .format = format_}}},
                  format_, outlineWidth_);
    layout_->breakLines(wrap_);
    layout_->align(format_.align, boxWidth_ ? boxWidth_ : wrap_);
    return *layout_;
}

void TextField::setText(std::string text) {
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

void TextField::setFormat(TextFormat format) {
    if (format == format_) return;
    format_ = std::move(format);
    layout_.reset();
}

void TextField::setOutline(Colour colour, float width) {
    outlineColour_ = colour;
    if (width == outlineWidth_) return;
    outlineWidth_ = width;
    layout_.reset();
}

void TextField::setWrap(std::optional<float> width) {
    if (width == wrap_) return;
    wrap_ = width;
    layout_.reset();
}

void TextField::setBox(std::optional<float> width, std::optional<float> height) {
    boxHeight_ = height;
    if (width == boxWidth_) return;
    boxWidth_ = width;
    layout_.reset();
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
    const Layout& all = layout();
    const auto after = std::upper_bound(all.characters.begin(), all.characters.end(), index,
                                        [](std::size_t wanted, const auto& one) { return wanted < one.index; });
    return all.box(*(after - 1));
}

std::size_t TextField::characterAt(Point own) const {
    const Layout& all = layout();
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

void drawGlyph(Painter& painter, const Glyph& shape, Point pen, const Brush& ink) {
    if (!shape.picture) return;
    const Rect& place = shape.place;
    painter.quad(*shape.picture, {pen.x + place.x, pen.y + place.y, place.width, place.height}, shape.picture->uv(),
                 ink, true);
}

}  // namespace

void TextField::drawEdges(Painter& painter, Brush ink) const {
    ink.tint = mixed(ink.tint, outlineColour_);
    for (const Layout::Character& one : layout_->characters) drawGlyph(painter, one.edge, layout_->pen(one), ink);
}

void TextField::drawLetters(Painter& painter, const Brush& brush) const {
    for (const Layout::Character& one : layout_->characters) {
        const TextFormat& format = layout_->runs[one.run].format;
        const Point pen = layout_->pen(one);
        Brush ink = brush;
        ink.tint = mixed(brush.tint, format.colour);
        drawGlyph(painter, one.shape, pen, ink);
        if (format.underline && one.advance > 0)
            painter.quad({pen.x, pen.y + format.size * 0.1f, one.advance, std::max(1.f, format.size / 16)}, ink);
    }
}

void TextField::draw(Painter& painter, const Brush& brush) {
    const Layout& all = layout();
    const Rect cut = bounds();
    const bool tooLarge = boxHeight_ && all.written.bottom() > cut.bottom();
    if (painter.outside(all.written, brush)) return;
    if (tooLarge) painter.pushClip(cut, brush);
    if (outlineWidth_ > 0) drawEdges(painter, brush);
    drawLetters(painter, brush);
    if (tooLarge) painter.popClip();
}

}  // namespace kit
