#include <gtest/gtest.h>

#include <algorithm>

#include "shell/LoadingView.h"

namespace shell {

TEST(LoadingView, KeepsTheEndsOfItsBarAndTellsWholePercents) {
    const kit::TexturePtr bar = kit::Texture::fromColour(kit::WHITE, 774, 31);
    LoadingView view({.background = bar, .band = bar, .frame = bar, .bar = bar, .glow = bar}, 960, "advice");
    view.tips = "unpacking ";
    const auto says = [&](const char* text) {
        return std::ranges::any_of(view.children(), [&](const auto& child) {
            const auto* field = dynamic_cast<const kit::TextField*>(child.get());
            return field && field->text() == text;
        });
    };
    const auto shown = [&] {
        for (const auto& child : view.children())
            if (const auto* sprite = dynamic_cast<const kit::Sprite*>(child.get())) return sprite->clip->width;
        return -1.f;
    };
    view.setProgress(0);
    EXPECT_EQ(shown(), 20);
    view.setProgress(0.379);
    EXPECT_TRUE(says("unpacking 37%"));
    view.setProgress(1);
    EXPECT_EQ(shown(), 754);
    view.needPercent(false);
    view.setProgress(1);
    EXPECT_TRUE(says("unpacking "));
}

}  // namespace shell
