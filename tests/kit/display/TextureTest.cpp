/*
 * Draws pictures, bitmap text and particles on the fixture's stage and compares single pixels,
 * read back as 0xRRGGBB. Large surfaces are uploaded bit by bit through Surface::uploadNext, which
 * two tests call until it reports that nothing is left. Time moves only where a test calls pass,
 * and a change shows in at only after another draw.
 */
#include "kit/display/Image.h"
#include "kit/display/Particles.h"
#include "kit/display/Picture.h"
#include "kit/display/Surface.h"
#include "kit/display/TextField.h"

namespace {

using TextureTest = kit::PictureTest;

// Takes exactly four bytes and the closing zero. The explicit length in append keeps zeros inside
// a pixel, as in "\xFF\0\0\xFF".
std::string pixels(int count, const char (&one)[5]) {
    std::string all;
    while (count-- > 0) all.append(one, 4);
    return all;
}

TEST_F(TextureTest, UploadsALargePictureInSlices) {
    constexpr int LARGE = 1024;
    std::string rows(static_cast<std::size_t>(LARGE) * LARGE * 4, '\xFF');
    // The first three quarters of the rows become 0x40, alpha included, and the rest stays white.
    // As the picture is scaled to SIDE, y 40 falls in the grey part and y 60 in the white. Grey is
    // expected as 0x404040, so colours count as already multiplied by alpha.
    rows.replace(0, rows.size() / 4 * 3, rows.size() / 4 * 3, '\x40');
    const auto picture = kit::Texture::fromPixels(LARGE, LARGE, rows, LARGE / SIDE);
    int slices = 0;
    while (!kit::Surface::uploadNext()) ++slices;
    EXPECT_GT(slices, 1);
    stage.add<kit::Image>(picture);
    draw();
    EXPECT_EQ(at(30, 40), 0x404040u);
    EXPECT_EQ(at(30, 60), kit::WHITE);
}

TEST_F(TextureTest, TakesNewPixelsAndTellsWhenTheyAreThere) {
    constexpr int LARGE = 1024;
    const auto surface =
        std::make_shared<kit::Surface>(kit::Surface::Size{LARGE, LARGE}, pixels(LARGE * LARGE, "\x40\x40\x40\xFF"));
    const kit::Texture::Region corner{.pixels = {0, 0, SIDE, SIDE}, .frame = {}};
    stage.add<kit::Image>(std::make_shared<kit::Texture>(surface, corner, 1.f));
    draw();
    EXPECT_EQ(at(9, 9), 0x404040u);

    int loaded = 0;
    surface->renew(pixels(LARGE * LARGE, "\xFF\0\0\xFF"));
    // The callback must wait for the new pixels: it has not run while slices are outstanding, and
    // has run once after the last slice and another pass.
    surface->whenLoaded(stage.life(), [&] { ++loaded; });
    pass(10);
    EXPECT_EQ(loaded, 0);
    while (!kit::Surface::uploadNext()) continue;
    pass(10);
    EXPECT_EQ(loaded, 1);
    draw();
    EXPECT_EQ(at(9, 9), 0xFF0000u);
    // After the loss the picture must come back with the renewed red pixels, not with the first
    // grey ones.
    renderer.contextLost();
    draw();
    EXPECT_EQ(at(9, 9), 0xFF0000u);
}

TEST_F(TextureTest, NumbersInPicturesGrowWithTheirSizeAndTakeTheirColour) {
    const auto texture = kit::Texture::fromColour(kit::WHITE, 8, 10);
    kit::registerBitmapFont("bars", texture->surface(),
                            R"(<a><frame name="1" x="0" y="0" w="4" h="10" fullW="8" fullH="10"/></a>)");
    const auto text = stage.add<kit::TextField>("11", kit::TextFormat{.font = "bars", .size = 20, .colour = 0x00FF00});
    // The font is 10 high and drawn at 20, so all doubles: each digit advances 16, two make 32.
    // The bars cover x 0 to 8 and 16 to 24, which is why 4 and 20 are green and 12 is empty.
    EXPECT_EQ(text->textBounds().width, 32);
    EXPECT_EQ(text->textBounds().height, 20);
    draw();
    for (const auto& [x, colour] : {std::pair(4, 0x00FF00u), {12, 0u}, {20, 0x00FF00u}})
        EXPECT_EQ(at(x, 15), colour) << x;
}

TEST_F(TextureTest, SparksAreBornFlyAndGoOut) {
    const kit::Xml flight = kit::Xml::read(R"(<particles><most>10</most><life seconds="1"/><place x="5" y="30"/>
        <speed value="40"/><size begin="8" end="8"/><colour begin="FF0000" end="FF0000" endOpacity="1"/></particles>)");
    const auto sparks = stage.add<kit::Particles>(kit::Texture::fromColour(kit::WHITE), flight);
    draw();
    EXPECT_EQ(at(5, 30), kit::BLACK);
    // Twenty passes of 50 ms make the one second a spark lives. At speed 40 it gets from x 5 to 45
    // at most, or 49 with half its size, so 30 is reached and 55 is not.
    for (int i = 0; i < 20; ++i) pass(50);
    draw();
    EXPECT_EQ(at(30, 30), 0xFF0000u);
    EXPECT_EQ(at(55, 30), kit::BLACK);
    sparks->removeFromParent();
    EXPECT_TRUE(draw());
    EXPECT_EQ(at(30, 30), kit::BLACK);
}

}  // namespace
