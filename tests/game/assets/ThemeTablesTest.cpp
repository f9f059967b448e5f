/*
 * Checks that the pictures named in the BUTTONS and INPUTS tables occur in the theme atlas's
 * description, which is read by a relative path.
 */
#include <gtest/gtest.h>

#include "game/assets/ThemeTables.h"
#include "kit/platform/Files.h"

using namespace game;

TEST(ThemeTables, NameOnlyPicturesThatAreDrawn) {
    const std::optional<std::string> drawn = kit::readFile("art/atlases/theme/theme.toml");
    ASSERT_TRUE(drawn);
    const auto isDrawn = [&](std::string_view frame) {
        // With the quotes only a whole name matches, so "gray" is not found inside a longer one.
        return drawn->find("\"" + std::string(frame) + "\"") != std::string::npos;
    };
    using enum kit::ButtonState;
    for (const ButtonRow& row : BUTTONS)
        for (const kit::ButtonState state : {Normal, Pressed, Hover, Disabled})
            for (const bool selected : {false, true})
                EXPECT_TRUE(isDrawn(*row.frames.at(state, selected))) << row.style;
    for (const InputRow& row : INPUTS) EXPECT_TRUE(row.background.empty() || isDrawn(row.background)) << row.style;
}
