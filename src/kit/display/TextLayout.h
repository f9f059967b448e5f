#pragma once

#include "kit/display/Glyphs.h"
#include "kit/display/TextField.h"

namespace kit {

// A piece of text in one format.
struct TextRun {
    std::u32string text;
    TextFormat format;
    std::string href = {};
};
std::vector<TextRun> readMarkup(std::string_view html, const TextFormat& format);
std::string markupFault(std::string_view html);  // the first thing that its reader passes over; empty: it takes all

// Where every character of a text stands.
struct TextLayout {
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
    struct Options {
        TextFormat format;  // of an empty text, and the alignment of all lines
        float outline = 0;
        std::optional<float> wrap = {}, width = {};  // to break lines at, and to align them in
    };

    TextLayout(std::vector<TextRun> text, const Options& options);

    const float sharpness = textSharpness();  // that its letters have
    std::vector<TextRun> runs;
    std::vector<Character> characters;  // and one without width at the end
    std::vector<Line> lines;
    std::vector<TextField::Link> links;
    std::u16string shown;
    Rect written;

    Point pen(const Character& one) const;  // where it is drawn: between two pixels letters blur
    Rect box(const Character& one) const;

private:
    void read(float outline);
    void breakLines(std::optional<float> wrap);
    void addLine(std::size_t begin, std::size_t end);
    void align(Align align, std::optional<float> width);
};

}  // namespace kit
