#pragma once

#include <algorithm>
#include <optional>
#include <vector>

#include "kit/display/Geometry.h"
#include "kit/display/TextField.h"

namespace kit {

struct Size {
    float width = 0, height = 0;

    Size atLeast(const Size& other) const { return {std::max(width, other.width), std::max(height, other.height)}; }
    bool operator==(const Size&) const = default;
};

// A size of which either side may be left open.
struct Given {
    std::optional<float> width = {}, height = {};
    bool operator==(const Given&) const = default;
};

struct Paddings {
    float top = 0, right = 0, bottom = 0, left = 0;

    static constexpr Paddings all(float each) { return {each, each, each, each}; }
    static constexpr Paddings of(float upright, float sideways) { return {upright, sideways, upright, sideways}; }
    float across() const { return left + right; }
    float upright() const { return top + bottom; }
    bool operator==(const Paddings&) const = default;
};

enum class VerticalAlign : std::uint8_t { Top, Middle, Bottom };

// Where a thing of some length begins in a room: at its start, its middle or its end.
float aligned(Align align, float room, float length);
float aligned(VerticalAlign align, float room, float length);

// How things stand beside each other.
struct Layout {
    enum class Kind : std::uint8_t {
        Free,       // each where it was put
        Row,        // one beside the other
        Column,     // one below the other
        TiledRows,  // equal cells, filled row by row
    };
    enum class Paging : std::uint8_t { None, Sideways, Down };  // cells only: full pages of the view, one after another

    Kind kind = Kind::Free;
    Paging paging = Paging::None;
    float gapX = 0, gapY = 0;  // negative: they overlap
    Paddings padding = {};
    Align alignX = Align::Left;
    VerticalAlign alignY = VerticalAlign::Top;
    bool operator==(const Layout&) const = default;
};

struct Arrangement {
    std::vector<Rect> places;
    Size size;  // of everything, with the paddings
};

// Free layouts have no arrangement: they leave things where they are.
Arrangement arranged(const Layout& layout, const std::vector<Size>& items, const Given& view);

}  // namespace kit
