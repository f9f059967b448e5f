#include <gtest/gtest.h>

#include "game/rules/Tasks.h"

namespace game {
namespace {

TEST(Tasks, ColoursWhatADescriptionMarks) {
    EXPECT_EQ(taskMarkup("在((酒馆))招募\n((1名))武将"),
              "在<font color='#ffaa00'>酒馆</font>招募\n<font color='#ffaa00'>1名</font>武将");
    EXPECT_EQ(taskMarkup("((没有写完"), "((没有写完");
}

}  // namespace
}  // namespace game
