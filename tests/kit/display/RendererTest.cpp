#include "kit/display/Filter.h"
#include "kit/display/Image.h"
#include "kit/display/Picture.h"
#include "kit/display/Stroke.h"

namespace {

using RendererTest = kit::PictureTest;

TEST_F(RendererTest, MixesTintOpacityAndLight) {
    const auto box = stage.add<kit::Sprite>();
    box->tint = 0xFF00FF;
    box->add<kit::Quad>(10.f, 10.f, 0xFFFF00);
    const auto lamp = stage.add<kit::Quad>(5.f, 10.f, 0x00FF00);
    lamp->blend = kit::Blend::Add;
    const auto glass = stage.add<kit::Quad>(10.f, 10.f);
    glass->x = 20, glass->opacity = 0.5f;
    draw();
    EXPECT_EQ(at(2, 2), 0xFFFF00u);
    EXPECT_EQ(at(7, 2), 0xFF0000u);
    EXPECT_EQ(at(25, 2), 0x808080u);
}

TEST_F(RendererTest, CutsAtClipsWithinClips) {
    const auto outer = stage.add<kit::Sprite>();
    outer->clip = kit::Rect{0, 0, 20, 20};
    const auto inner = outer->add<kit::Sprite>();
    inner->x = 10;
    inner->clip = kit::Rect{0, 0, 30, 5};
    inner->add<kit::Quad>(64.f, 64.f);
    draw();
    EXPECT_EQ(at(15, 2), kit::WHITE);
    for (const auto& [x, y] : {std::pair(5, 2), {25, 2}, {15, 8}}) EXPECT_EQ(at(x, y), kit::BLACK) << x << ", " << y;
}

TEST_F(RendererTest, ShowsTheSamePicturesAfterALostContext) {
    std::string tall(SIDE * SIDE * 4, '\xFF');
    tall.replace(0, tall.size() / 2, std::string(tall.size() / 2, '\x80'));
    stage.add<kit::Image>(kit::Texture::fromPixels(SIDE, SIDE, tall));
    draw();
    EXPECT_EQ(at(9, 9), 0x808080u);
    EXPECT_EQ(at(9, 50), kit::WHITE);
    const std::string before = seen;
    renderer.contextLost();
    draw();
    EXPECT_TRUE(seen == before);
}

TEST_F(RendererTest, LeavesNothingOfWhatAnOpaquePictureCovers) {
    stage.add<kit::Quad>(64.f, 64.f, 0xFF0000);
    const auto cover = stage.add<kit::Quad>(64.f, 64.f, 0x0000FF);
    stage.add<kit::Quad>(10.f, 10.f, 0x00FF00);
    draw();
    EXPECT_EQ(at(5, 5), 0x00FF00u);
    EXPECT_EQ(at(30, 30), 0x0000FFu);
    cover->x = 32;
    draw();
    EXPECT_EQ(at(20, 30), 0xFF0000u);
}

TEST_F(RendererTest, NothingShowsBesideThePictureInAWiderWindow) {
    stage.add<kit::Quad>(100.f, 100.f, 0xFF0000);
    stage.add<kit::Quad>(100.f, 100.f, 0x0000FF);
    renderer.begin(SIDE, SIDE, kit::BLACK, {16, 0, 32, 64});
    stage.render(renderer, {});
    renderer.end();
    seen = renderer.pixels(SIDE, SIDE);
    EXPECT_EQ(at(30, 30), 0x0000FFu);
    EXPECT_EQ(at(8, 30), kit::BLACK);
    EXPECT_EQ(at(56, 30), kit::BLACK);
}

TEST_F(RendererTest, KeepsWhatShowsBesideOrThroughALargePicture) {
    stage.add<kit::Quad>(64.f, 64.f, 0xFF0000);
    const auto window = stage.add<kit::Sprite>();
    const auto picture = window->add<kit::Quad>(64.f, 64.f, 0x0000FF);
    window->clip = kit::Rect{0, 0, 64, 32};
    draw();
    EXPECT_EQ(at(30, 10), 0x0000FFu);
    EXPECT_EQ(at(30, 50), 0xFF0000u);
    window->clip = kit::Rect{0, 0, 64, 64};
    picture->opacity = 0.5F;
    draw();
    EXPECT_GT(at(30, 10), 0x700000u);
}

TEST_F(RendererTest, GreyscaleTakesTheColourOfATintToo) {
    stage.add<kit::Quad>(64.f, 64.f, 0xFF0000)->filter = kit::Filter::greyscale();
    draw();
    const auto lamp = stage.add<kit::Quad>(20.f, 20.f, 0x00FF00);
    lamp->filter = kit::Filter::glowing(0x0000FF, 6, 2);
    draw();
    const kit::Colour grey = at(30, 30);
    EXPECT_NE(grey, kit::BLACK);
    EXPECT_EQ(grey & 0xFF, grey >> 16);
    EXPECT_EQ(at(10, 10), 0x00FF00u);
}

TEST_F(RendererTest, AStrokeRunsThroughItsKnotsAndGlows) {
    const auto stroke = stage.add<kit::Stroke>();
    stroke->tint = 0xFF0000;
    stroke->knots = {{{10, 10}, 8}, {{40, 10}, 8}, {{40, 50}, 8}};
    stroke->filter = kit::Filter::glowing(0x0000FF, 6, 2);
    draw();
    EXPECT_EQ(at(25, 10), 0xFF0000u);
    EXPECT_EQ(at(40, 40), 0xFF0000u);
    EXPECT_GT(at(25, 16) & 0xFF, 0x20u);
    EXPECT_EQ(at(25, 40), kit::BLACK);
}

TEST_F(RendererTest, APictureThatHasNotChangedIsNotDrawnAgain) {
    const auto lamp = stage.add<kit::Quad>(10.f, 10.f, 0xFF0000);
    lamp->filter = kit::Filter::greyscale();
    EXPECT_TRUE(draw());
    EXPECT_FALSE(draw());
    lamp->filter = kit::Filter::glowing(0x00FF00);
    EXPECT_TRUE(draw());
    lamp->x = 1;
    EXPECT_TRUE(draw());
    renderer.forget();
    EXPECT_TRUE(draw());
}

}  // namespace
