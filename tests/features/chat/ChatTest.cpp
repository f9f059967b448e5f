#include <gtest/gtest.h>

#include "features/chat/MainChat.h"
#include "game/widgets/FaceText.h"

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

TEST(ChatLine, ShowsFacesInWordsAndNoneInNames) {
    const std::string face = FaceText::code(32);
    const auto row = std::make_shared<kit::Sprite>();
    writeLine(*row, {.userName = face, .talk = face}, 600);
    EXPECT_EQ(dynamic_cast<XQtextField&>(*row->children().front()).text(), face + ":");
}

TEST(IconProvider, FindsAFaceByItsName) {
    EXPECT_EQ(IconProvider::getMessage("f07"), "色");
    EXPECT_EQ(IconProvider::getId("色"), "f07");
    EXPECT_EQ(IconProvider::getId("嘴唇"), "f39");
    for (const char* key : {"", "f40", "f7", "x07"}) EXPECT_EQ(IconProvider::getMessage(key), "") << key;
}

}  // namespace
}  // namespace game
