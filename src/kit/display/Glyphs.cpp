/*
 * Turns characters into small pictures with a place and an advance, either cut from a registered
 * picture font or drawn by FreeType. A request goes to the picture fonts first, then to the
 * letters already drawn, and only then is a face chosen, the shape drawn and its pixels packed
 * into a shared page. Drawn letters and their pages belong to one sharpness and are replaced
 * together when it changes. A font name that was never registered gets the fallback face.
 */
#include "kit/display/Glyphs.h"

#include <ft2build.h>
#include FT_FREETYPE_H
#include FT_GLYPH_H
#include FT_OUTLINE_H
#include FT_STROKER_H

#include <algorithm>
#include <cmath>
#include <map>
#include <stdexcept>
#include <tuple>

#include "kit/base/Utf8.h"
#include "kit/base/Xml.h"
#include "kit/display/Surface.h"

namespace kit {
namespace {

// Characters that the game's own font leaves out, as players write them in a chat.
constexpr const char* EVERY_CHARACTER = "/usr/share/fonts/opentype/noto/NotoSansCJK-Regular.ttc";
constexpr int SIMPLIFIED = 2;  // the face in that file

FT_Library library() {
    static FT_Library all = [] {
        FT_Library made = nullptr;
        if (FT_Init_FreeType(&made)) throw std::runtime_error("字体无法读取");
        return made;
    }();
    return all;
}

// The file stays open, and only what is drawn of it comes into memory.
FT_Face faceOf(const std::string& file, int index = 0) {
    static std::map<std::string, FT_Face> faces;
    const auto [place, isNew] = faces.try_emplace(file, nullptr);
    // A file that can't be opened stays in the map as null, so it isn't tried again for each
    // character.
    if (isNew && FT_New_Face(library(), file.c_str(), index, &place->second)) place->second = nullptr;
    return place->second;
}

struct FontFiles {
    std::string regular, bold;
};
std::map<std::string, FontFiles>& fonts() {
    static std::map<std::string, FontFiles> all;
    return all;
}

struct PictureFont {
    float size = 0;  // as drawn
    std::map<char32_t, Glyph> glyphs;

    Glyph glyph(char32_t character, float wanted) const {
        const auto found = glyphs.find(character);
        if (found == glyphs.end()) return {};
        const auto& [picture, place, advance] = found->second;
        // Place and advance shrink alike: a font drawn 32 high and wanted at 16 has everything
        // halved.
        const float scale = wanted / size;
        return {
            picture, {place.x * scale, place.y * scale, place.width * scale, place.height * scale}, advance * scale};
    }
};
std::map<std::string, PictureFont>& pictureFonts() {
    static std::map<std::string, PictureFont> all;
    return all;
}

FT_Face faceWith(char32_t character, const TextFormat& format) {
    const auto found = fonts().find(format.font);
    if (found != fonts().end()) {
        const FT_Face own = faceOf(format.bold ? found->second.bold : found->second.regular);
        // Index 0 means that the face lacks the character. One text can therefore mix its own font
        // with the fallback, which is the same face for bold and regular.
        if (own && FT_Get_Char_Index(own, character)) return own;
    }
    return faceOf(EVERY_CHARACTER, SIMPLIFIED);
}

// Drawn characters lie in rows on large pages.
class Pages {
public:
    TexturePtr add(int width, int height, const std::string& pixels) {
        constexpr int GAP = 1;
        // When the rest of the row is too narrow, the next row starts below the tallest picture of
        // this one, and the row's height starts again from 0.
        if (x_ + width > SIDE) x_ = 0, y_ += std::exchange(row_, 0);
        if (!page_ || y_ + height > SIDE) {
            page_ = std::make_shared<Surface>(Surface::Size{SIDE, SIDE, Surface::Format::Coverage}, std::string());
            x_ = y_ = row_ = 0;
        }
        page_->write(x_, y_, width, height, pixels);
        const Rect place{static_cast<float>(x_), static_cast<float>(y_), static_cast<float>(width),
                         static_cast<float>(height)};
        // The free pixel keeps smooth sampling at the edge of one letter from taking in its
        // neighbour.
        x_ += width + GAP;
        row_ = std::max(row_, height + GAP);
        return std::make_shared<Texture>(page_, Texture::Region{.pixels = place, .frame = {}}, 1.f);
    }

private:
    static constexpr int SIDE = 1024;
    std::shared_ptr<Surface> page_;
    int x_ = 0, y_ = 0, row_ = 0;
};

// What has been drawn for one sharpness.
struct Letters {
    using Key = std::tuple<std::string, int, bool, bool, int, char32_t>;

    Pages pages;
    // Members are initialised in the order of their declaration, so the pages must stand before
    // this. Of nine white pixels only the middle one is used, so smooth sampling meets white on
    // all sides.
    TexturePtr white = pages.add(3, 3, std::string(9, '\xFF'))->part({1, 1, 1, 1});
    std::map<Key, Glyph> glyphs;
};

std::unique_ptr<Letters>& letters() {
    static auto* all =
        new std::unique_ptr(std::make_unique<Letters>());  // the last text may go after everything static
    return *all;
}

FT_Glyph outlined(FT_Glyph shape, float width) {
    FT_Stroker stroker = nullptr;
    if (FT_Stroker_New(library(), &stroker)) return shape;
    // FreeType counts in 64ths of a pixel: a width of 1.5 becomes 96. The call below takes the
    // outer border, which makes the filled shape larger by that much, and frees the shape that it
    // replaces.
    FT_Stroker_Set(stroker, std::lround(width * 64), FT_STROKER_LINECAP_ROUND, FT_STROKER_LINEJOIN_ROUND, 0);
    FT_Glyph_StrokeBorder(&shape, stroker, false, true);
    FT_Stroker_Done(stroker);
    return shape;
}

float sharpness = 1;

// Its picture, and where that lies from the pen.
void rasterise(FT_Glyph shape, Glyph& result) {
    const auto* glyph = reinterpret_cast<FT_BitmapGlyph>(shape);
    const FT_Bitmap& bitmap = glyph->bitmap;
    const int width = static_cast<int>(bitmap.width), height = static_cast<int>(bitmap.rows);
    std::string pixels;
    // Copied row by row, because a row of the bitmap can take more bytes than its width, while the
    // page gets the rows packed.
    for (int row = 0; row < height; ++row)
        pixels.append(reinterpret_cast<const char*>(bitmap.buffer) + row * bitmap.pitch,
                      static_cast<std::size_t>(width));
    // A space has no pixels: its picture stays null, but its advance still moves the pen.
    if (width > 0 && height > 0) result.picture = letters()->pages.add(width, height, pixels);
    const auto units = [](int length) { return static_cast<float>(length) / sharpness; };
    // FreeType counts the top upwards from the line, display units go downwards, hence the minus:
    // a top of 20 pixels at sharpness 2 gives y = -10.
    result.place = {units(glyph->left), units(-glyph->top), units(width), units(height)};
}

Glyph drawn(char32_t character, const TextFormat& format, float outline) {
    const FT_Face face = faceWith(character, format);
    if (!face) return {.picture = nullptr, .advance = format.size / 2};
    // At 72 dots per inch a point is a pixel, so size 12 at sharpness 2 is passed as 24 * 64 =
    // 1536.
    FT_Set_Char_Size(face, 0, std::lround(format.size * sharpness * 64), 72, 72);
    // The linear design flag leaves the advance in the font's own units, which the division by
    // units_per_EM needs: 500 of 1000 at size 20 makes 10.
    if (FT_Load_Char(face, character, FT_LOAD_NO_BITMAP | FT_LOAD_NO_HINTING | FT_LOAD_LINEAR_DESIGN)) return {};
    // The same at every sharpness, or a line would break elsewhere in a larger window.
    Glyph result{.advance = static_cast<float>(face->glyph->linearHoriAdvance) * format.size / face->units_per_EM};
    if (format.italic && face->glyph->format == FT_GLYPH_FORMAT_OUTLINE) {
        // In 16.16 fixed point 0x3600 is about 0.21: a point moves right by that share of its
        // height, while the advance stays as it was.
        constexpr FT_Matrix LEANING = {0x10000, 0x3600, 0, 0x10000};
        FT_Outline_Transform(&face->glyph->outline, &LEANING);
    }
    FT_Glyph shape = nullptr;
    if (FT_Get_Glyph(face->glyph, &shape)) return result;
    if (outline > 0) shape = outlined(shape, outline * sharpness);
    // On success the bitmap takes the place of the outline, which is freed; on failure the outline
    // stays. Either way one shape is left to free below.
    if (!FT_Glyph_To_Bitmap(&shape, FT_RENDER_MODE_NORMAL, nullptr, true)) rasterise(shape, result);
    FT_Done_Glyph(shape);
    return result;
}

}  // namespace

void setTextSharpness(float pixels) {
    if (pixels == sharpness) return;
    sharpness = pixels;
    // The white spot goes with the old letters, so a reference from plainWhite() must not be kept
    // across this call.
    letters() = std::make_unique<Letters>();
}

float textSharpness() {
    return sharpness;
}

Glyph glyph(char32_t character, const TextFormat& format, float outline) {
    const auto pictures = pictureFonts().find(format.font);
    // A picture font has one look: bold, italic and outline are ignored here.
    if (pictures != pictureFonts().end()) return pictures->second.glyph(character, format.size);
    // Sizes and outlines are told apart in quarters: 12 and 12.1 both give 48 and share the letter
    // that was drawn first.
    const auto fine = [](float length) { return static_cast<int>(std::lround(length * 4)); };
    const Letters::Key key{format.font, fine(format.size), format.bold, format.italic, fine(outline), character};
    auto& glyphs = letters()->glyphs;
    const auto found = glyphs.find(key);
    if (found != glyphs.end()) return found->second;
    return glyphs.emplace(key, drawn(character, format, outline)).first->second;
}

std::string drawable(std::string_view text, const TextFormat& format) {
    std::string kept;
    for (const char32_t character : toUtf32(text)) {
        const FT_Face face = faceWith(character, format);
        const bool isKnown = face && FT_Get_Char_Index(face, character);
        // A space is kept though it has no picture; other characters that leave no pixels are
        // dropped. Asking for the glyph also draws it into the cache.
        if (character == ' ' || (isKnown && glyph(character, format).picture)) kept += toUtf8(character);
    }
    return kept;
}

const Texture& plainWhite() {
    return *letters()->white;
}

LineSize lineSize(const TextFormat& format) {
    const auto pictures = pictureFonts().find(format.font);
    if (pictures != pictureFonts().end()) return {format.size, 0};
    return {std::round(format.size * 1.2f), std::round(format.size * 0.98f)};  // between two pixels letters blur
}

void registerFont(std::string name, std::string regularFile, std::string boldFile) {
    fonts()[std::move(name)] = {std::move(regularFile), std::move(boldFile)};
}

void registerBitmapFont(std::string name, std::shared_ptr<Surface> surface, std::string_view description) {
    PictureFont font;
    const Xml frames = Xml::read(description);
    for (const Xml& frame : frames.children("frame")) {
        const std::u32string character = toUtf32(frame.attribute("name"));
        if (character.empty()) continue;
        const Rect pixels{frame.real("x"), frame.real("y"), frame.real("w"), frame.real("h")};
        const float advance = frame.real("fullW", pixels.width);
        // The tallest frame sets the size from which all characters of the font are later scaled.
        font.size = std::max(font.size, frame.real("fullH", pixels.height));
        const auto picture = std::make_shared<Texture>(surface, Texture::Region{.pixels = pixels, .frame = {}}, 1.f);
        const Rect place{frame.real("left"), frame.real("top"), pixels.width, pixels.height};
        // Only the first character of a frame's name counts, and a later frame for the same
        // character replaces the earlier one.
        font.glyphs[character.front()] = {.picture = picture, .place = place, .advance = advance};
    }
    pictureFonts()[std::move(name)] = std::move(font);
}

}  // namespace kit
