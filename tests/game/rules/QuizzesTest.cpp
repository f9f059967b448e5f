#include <gtest/gtest.h>

#include "game/rules/Quizzes.h"

namespace game {
namespace {

TEST(Quiz, KeepsTenPicturesInAnAtlas) {
    for (const auto& [level, atlas] : {std::pair{1, 1}, {10, 1}, {11, 2}, {66, 7}})
        EXPECT_EQ(questionAtlas(level), atlas) << level;
}

}  // namespace
}  // namespace game
