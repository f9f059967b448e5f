/*
 * Turns runs of formatted text into characters with glyphs and positions, grouped into lines. The
 * constructor's steps build on each other: `read` makes the characters and their advances,
 * `breakLines` gives them an x and a line, and `align` shifts the finished lines and unites their
 * bounds. A closing entry of code 0 ends the characters, so even an empty text has one line.
 */
#include "kit/display/TextLayout.h"

#include <algorithm>
#include <cmath>

#include "kit/base/Utf8.h"

namespace kit {
namespace {

constexpr std::u32string_view NEVER_FIRST = U"，。！？；：、）》」』】”’%,.!?;:)", NEVER_LAST = U"（《「『【“‘(";

bool isLatin(char32_t c) {
    return c > ' ' && c < 0x2E80 && c != 0xA0;
}

bool mayBreakBetween(char32_t before, char32_t after) {
    // A space allows a break behind it, whatever follows. Otherwise 中国 may part, while 中， and two
    // Latin letters may not.
    if (before == ' ') return true;
    if (NEVER_FIRST.find(after) != NEVER_FIRST.npos || NEVER_LAST.find(before) != NEVER_LAST.npos) return false;
    return !(isLatin(before) && isLatin(after));
}

}  // namespace

TextLayout::TextLayout(std::vector<TextRun> text, const Options& options) : runs(std::move(text)) {
    // The closing entry takes its format, and with it the line height of an empty text, from the
    // last run, so there must be one.
    if (runs.empty()) runs.push_back({.text = {}, .format = options.format});
    read(options.outline);
    breakLines(options.wrap);
    align(options.format.align, options.width ? options.width : options.wrap);
}

Point TextLayout::pen(const Character& one) const {
    const Line& line = lines[one.line];
    // Rounds to whole pixels: at sharpness 2, a length of 3.3 becomes 6.6, then 7, then 3.5.
    const auto onPixel = [this](float length) { return std::round(length * sharpness) / sharpness; };
    return {onPixel(line.left + one.x), onPixel(line.top + line.baseline)};
}

Rect TextLayout::box(const Character& one) const {
    const Line& line = lines[one.line];
    return {line.left + one.x, line.top, one.advance, line.height};
}

void TextLayout::read(float outline) {
    std::size_t index = 0;
    for (std::size_t run = 0; run < runs.size(); ++run) {
        const std::size_t begin = index;
        const TextFormat& format = runs[run].format;
        for (const char32_t code : runs[run].text) {
            if (code == '\r') continue;
            Character& one = characters.emplace_back(code, run, index);
            if (code != '\n') {
                one.shape = glyph(code, format);
                if (outline > 0) one.edge = glyph(code, format, outline);
                one.advance = one.shape.advance + format.letterSpacing;
            }
            index += code > 0xFFFF ? 2 : 1;
            shown += toUtf16(toUtf8(code));
        }
        if (!runs[run].href.empty()) links.push_back({runs[run].href, begin, index});
    }
    characters.push_back({.code = 0, .run = runs.size() - 1, .index = index});
}

void TextLayout::breakLines(std::optional<float> wrap) {
    std::size_t begin = 0, opening = 0;  // where this line may end
    bool isName = false;                 // 【of a thing】, which stays on one line
    float x = 0;
    for (std::size_t i = 0; i < characters.size(); ++i) {
        const Character& one = characters[i];
        if (i > begin && !isName && mayBreakBetween(characters[i - 1].code, one.code)) opening = i;
        const bool isInk = one.advance > 0 && one.code != ' ';
        // Spaces never force a break; they hang over the edge. With a wrap of 100 and four
        // characters of 28, the fourth would reach 112. In 中国人， the last opening is 2, since the
        // comma may not come first: the line keeps 中国, and 人， goes down.
        if (wrap && i > begin && isInk && x + one.advance > *wrap + 0.01f) {
            // Without an opening, as in a word longer than the line, the break comes right here.
            // Because `i > begin`, a line keeps at least one character, however narrow the wrap.
            const std::size_t end = opening > begin ? opening : i;
            // After a step back to before the name its 【 is read again and sets the flag anew; a
            // break inside the name has to keep it.
            isName = isName && end == i;
            addLine(begin, end);
            begin = i = end;
            x = 0;
        }
        characters[i].x = x;
        x += characters[i].advance;
        if (const char32_t code = characters[i].code; code == U'【' || code == U'】') isName = code == U'【';
        if (characters[i].code == '\n') {
            addLine(begin, i + 1);
            begin = i + 1;
            x = 0;
        }
    }
    addLine(begin, characters.size());
}

void TextLayout::addLine(std::size_t begin, std::size_t end) {
    const float top =
        lines.empty() ? 0 : lines.back().top + lines.back().height + runs[characters[begin].run].format.leading;
    Line line{.begin = begin, .end = end, .top = top, .height = 0, .baseline = 0, .left = 0, .width = 0};
    for (std::size_t i = begin; i < end; ++i) {
        Character& one = characters[i];
        one.line = lines.size();
        const LineSize size = lineSize(runs[one.run].format);
        line.height = std::max(line.height, size.height);
        line.baseline = std::max(line.baseline, size.baseline);
        // Spaces at the end do not count, else they would shift centred and right-aligned lines.
        if (one.code != ' ') line.width = std::max(line.width, one.x + one.advance);
    }
    lines.push_back(line);
}

void TextLayout::align(Align align, std::optional<float> width) {
    float widest = 0;
    for (const Line& line : lines) widest = std::max(widest, line.width);
    // Without a width the lines align within the widest: beside one of 100, a line of 60 starts at
    // 20 when centred and at 40 when right-aligned.
    const float room = width.value_or(widest);
    for (Line& line : lines) {
        if (align == Align::Centre) line.left = (room - line.width) / 2;
        if (align == Align::Right) line.left = room - line.width;
        written = written.united({line.left, line.top, std::max(line.width, 0.01f), line.height});
    }
}

}  // namespace kit
