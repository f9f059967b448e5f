#pragma once

#include <optional>
#include <string>
#include <vector>

#include "kit/display/DisplayObject.h"
#include "kit/display/Texture.h"

namespace kit {

struct TextLayout;

enum class Align : std::uint8_t { Left, Centre, Right };

struct TextFormat {
    std::string font = "SimHei";
    float size = 28;
    Colour colour = BLACK;
    bool bold = false, italic = false, underline = false;
    Align align = Align::Left;
    float leading = 0;  // between the lines, beside their height
    float letterSpacing = 0;
    bool operator==(const TextFormat&) const = default;
};

// Written text, of one format or, as HTML, of several: font (size, color, face), br, p, b, i, u, a, entities.
class TextField : public DisplayObject {
public:
    explicit TextField(std::string text = {}, TextFormat format = {});

    const std::string& text() const { return text_; }
    const TextFormat& format() const { return format_; }
    void setText(std::string text);
    void setHtml(std::string html);
    void setFormat(const TextFormat& format) { change(format_, format); }
    void setOutline(Colour colour, float width);                        // 0: none
    void setWrap(std::optional<float> width) { change(wrap_, width); }  // breaks lines there; none: only where written
    // To align in, and to cut at its height. What is none is as large as the text.
    void setBox(std::optional<float> width, std::optional<float> height);

    Rect bounds() const override;  // the box, else the text
    Rect textBounds() const;       // the written lines
    int lines() const;

    // Where a character stands: `index` in UTF-16 units of the text as shown, without its marks. The length of the text
    // gives the place behind it, without width, where the next character would stand.
    Rect characterBounds(std::size_t index) const;
    std::size_t characterAt(Point own) const;
    std::u16string shown() const;

    // Underlined or not, the runs of `a` with their addresses.
    struct Link {
        std::string href;
        std::size_t begin, end;  // UTF-16 units of the shown text
    };
    const std::vector<Link>& links() const;

protected:
    void draw(Painter& painter, const Brush& brush) override;

private:
    // A setter's work: the text is laid out anew when it is next asked for.
    template <class T>
    void change(T& field, const std::type_identity_t<T>& value) {
        if (field == value) return;
        field = value;
        layout_.reset();
    }
    const TextLayout& layout() const;
    void drawEdges(Painter& painter, Brush ink) const;
    void drawLetters(Painter& painter, const Brush& brush) const;

    std::string text_;
    bool isHtml_ = false;
    TextFormat format_;
    Colour outlineColour_ = BLACK;
    float outlineWidth_ = 0;
    std::optional<float> wrap_, boxWidth_, boxHeight_;
    mutable std::shared_ptr<const TextLayout> layout_;  // made when it is first needed
};

// Fonts by name. Files are read at the first use.
void registerFont(std::string name, std::string regularFile, std::string boldFile);

// Numbers in pictures: one surface with the packer's XML list of its frames, each named by its character, as high as
// the font's size and as wide as the next one stands away. Drawn white, so that a tint colours it; scaled to the size
// of the text.
void registerBitmapFont(std::string name, std::shared_ptr<Surface> surface, std::string_view description);

}  // namespace kit
