#include <gtest/gtest.h>
#include <iconv.h>

#include "kit/base/Resource.h"
#include "kit/base/Utf8.h"

namespace game {
namespace {

// The game's font holds GB2312 and what data/texts/characters.txt adds.
struct Font {
    std::u32string added = kit::toUtf32(kit::resource("texts/characters.txt"));
    iconv_t converter = iconv_open("GB2312", "UTF-8");
    ~Font() { iconv_close(converter); }

    bool has(char32_t character) {
        if (added.find(character) != std::u32string::npos) return true;
        std::string text = kit::toUtf8(character), converted(8, ' ');
        char *from = text.data(), *to = converted.data();
        std::size_t left = text.size(), room = converted.size();
        return iconv(converter, &from, &left, &to, &room) != static_cast<std::size_t>(-1);
    }
};

TEST(TableFiles, UseOnlyCharactersOfTheGamesFont) {
    Font font;
    ASSERT_TRUE(font.has(U'雁') && !font.has(U'釭'));
    for (const std::string_view file : kit::resourceNames("")) {
        if (file == "words/banned.txt") continue;  // never shown
        int line = 0;
        for (const std::string_view text : kit::split(kit::resource(file), "\n")) {
            ++line;
            for (const char32_t character : kit::toUtf32(text))
                EXPECT_TRUE(font.has(character)) << file << ", line " << line << ": " << kit::toUtf8(character);
        }
    }
}

}  // namespace
}  // namespace game
