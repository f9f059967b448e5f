#include <gmock/gmock.h>

#include "features/people/LetterCommand.h"
#include "game/core/Prompts.h"
#include "game/model/EquipmentDictMode.h"
#include "game/model/PropDictMode.h"
#include "game/model/UserInfoModel.h"
#include "game/session/NoneOf.h"
#include "kit/base/Scheduler.h"

namespace game {
namespace {

using testing::ElementsAre;

struct LetterTest : testing::Test {
    kit::ManualClock clock;
    kit::Scheduler scheduler{clock};
    LetterCommand command;

    void reply(int id, const Value& body) { command.execute({.name = "", .body = body, .type = std::to_string(id)}); }
    static Value letter(int id, int status, int time, const char* title = "") {
        return Value{{"mailid", id}, {"status", status}, {"mail_time", time}, {"title", title}};
    }
};

TEST_F(LetterTest, UnreadOnesComeFirstThenTheNewest) {
    LetterCommand::box = LetterCommand::OF_PLAYERS;
    reply(NET_COMM_MAIL_INFO,
          {{"arr", Value::list({letter(1, 1, 300), letter(2, 0, 100, "<b>"), letter(3, 1, 200), letter(4, 0, 150)})}});
    std::vector<int> ids;
    for (const LetterVo& one : LetterCommand::letters) ids.push_back(one.mailid);
    EXPECT_THAT(ids, ElementsAre(4, 2, 1, 3));
    EXPECT_EQ(LetterCommand::letters[1].title, "&lt;b&gt;") << "what players write is no markup";

    reply(NET_COMM_MAIL_INFO, {{"type", 1}, {"arr", Value::list({letter(9, 0, 1)})}});
    EXPECT_EQ(LetterCommand::letters.size(), 4U) << "the list of a box that the player has left";
}

TEST_F(LetterTest, OnlyTheServerKnowsThatABoxIsEmpty) {
    const auto told = [] { return noneOf(LetterCommand::letters, NET_COMM_MAIL_INFO, "letter_message_8"); };
    LetterCommand::askFor(LetterCommand::OF_PLAYERS);
    EXPECT_EQ(told(), "");
    server().hear(NET_COMM_MAIL_INFO, {});
    EXPECT_EQ(told(), "暂无新邮件");
}

TEST_F(LetterTest, WhatCameWithALetterIsTheirs) {
    PropDictMode::dictProp = {{12, 5}};
    EquipmentDictMode::clear();
    const Value items = Value::list({{{"ptype", 12}, {"pnum", 60}}, {{"ptype", 99}, {"pnum", 1}}});
    const Value pieces = Value::list({{{"equipid", 9005}, {"equip_type", 1120}}});
    reply(NET_COMM_MAIL_ATTACHMENT_RECEIVE, {{"result", 1}, {"itemArr", items}, {"equipArr", pieces}});
    EXPECT_EQ(PropDictMode::dictProp, (std::map<int, int>{{12, 65}})) << "there is no item 99";
    ASSERT_TRUE(EquipmentDictMode::find(9005));
    EXPECT_EQ(EquipmentDictMode::find(9005)->extra_kind, 0);
}

TEST_F(LetterTest, TellsWhyALetterCantBeSent) {
    UserInfoModel::strNickName = "刘备";
    EXPECT_EQ(LetterCommand::whyNot("", "", ""), "letter_message_1");
    EXPECT_EQ(LetterCommand::whyNot("刘备", "甲", "乙"), "letter_message_7");
    EXPECT_EQ(LetterCommand::whyNot("关羽", "", ""), "letter_message_2");
    EXPECT_EQ(LetterCommand::whyNot("关羽", "甲", ""), "letter_message_3");
    EXPECT_EQ(LetterCommand::whyNot("关羽", "甲", "乙"), "");
}

}  // namespace
}  // namespace game
