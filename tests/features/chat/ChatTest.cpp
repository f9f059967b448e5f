#include <gtest/gtest.h>

#include "features/chat/ChatModel.h"

namespace game {
namespace {

TEST(ChatModel, KeepsTheNewestLines) {
    ChatModel::clear();
    for (int i = 0; i < 25; ++i) {
        ChatModel::add(ChatModel::WORLD, {.userName = "关羽", .talk = std::to_string(i)});
        ChatModel::addTo(ChatModel::talkWith("关羽"), {.userName = "关羽", .talk = std::to_string(i)});
    }
    EXPECT_EQ(ChatModel::histories[ChatModel::WORLD].size(), 20u);
    EXPECT_EQ(ChatModel::histories[ChatModel::WORLD].front().talk, "5");
    EXPECT_EQ(ChatModel::talks.front().lines.size(), 21u);
    ChatModel::talkWith("张飞");
    ChatModel::forget("关羽");
    ASSERT_EQ(ChatModel::talks.size(), 1u);
    EXPECT_EQ(ChatModel::talks.front().username, "张飞");
    ChatModel::clear();
    EXPECT_TRUE(ChatModel::talks.empty());
}

}  // namespace
}  // namespace game
