#include <ft2build.h>
#include <gtest/gtest.h>

#include FT_FREETYPE_H

#include "kit/base/Resource.h"
#include "kit/base/Utf8.h"

namespace game {
namespace {

// What the game's own font is cut from; whatever stands in data/ is cut out with it.
struct Font {
    FT_Library library = nullptr;
    FT_Face face = nullptr;

    Font() {
        const FT_Long simplifiedChinese = 2;
        FT_Init_FreeType(&library);
        FT_New_Face(library, "/usr/share/fonts/opentype/noto/NotoSansCJK-Regular.ttc", simplifiedChinese, &face);
    }
    ~Font() { FT_Done_FreeType(library); }
};

TEST(TableFiles, UseOnlyCharactersThatTheFontCanDraw) {
    const Font font;
    ASSERT_TRUE(font.face);
    for (const KitFile* file = __start_kit_files; file != __stop_kit_files; ++file) {
        int line = 0;
        for (const std::string_view text : kit::split({file->begin, file->length}, "\n")) {
            ++line;
            for (const char32_t character : kit::toUtf32(text))
                EXPECT_TRUE(character < ' ' || FT_Get_Char_Index(font.face, character))
                    << file->name << ", line " << line << ": " << kit::toUtf8(character);
        }
    }
}

}  // namespace
}  // namespace game
