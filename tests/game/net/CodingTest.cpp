#include <gtest/gtest.h>

#include "game/core/AppFacade.h"
#include "game/net/Coding.h"
#include "kit/base/MessagePack.h"
#include "kit/base/Scheduler.h"

namespace game {
namespace {

using namespace std::string_literals;

constexpr std::string_view DOCUMENT = R"(<coding>
  <Message><nID>3</nID><sc><s name="num" type="1" arr="arr"/>
      <s name="type" type="1" arrNum="1"/><s name="level" type="1" arrNum="1"/><s name="stime" type="2" arrNum="1"/></sc></Message>
  <Message><nID>4</nID><cs><s name="nArg0" type="1"/></cs>
      <sc><s name="result" type="1"/><s name="build_type" type="1"/><s name="level" type="1"/></sc></Message>
  <Message><nID>74</nID><cs><s name="nArg0" type="1"/><s name="nArg1" type="1" dataType="arr"/>
      <s name="gid" type="2" arrNum="1"/><s name="arr" type="1" arrNum="1" dataType="arr"/><s name="object" type="1" arrNum="2"/>
      <s name="Player[token]" type="0"/></cs></Message>
  <Message><nID>127</nID><sc><s name="num" type="1" arr="players"/><s name="object" type="0" arrNum="1"/>
      <s name="info" type="6"/><s name="rate" type="4"/></sc></Message>
  <Message><nID>5</nID><sc><s name="num" fun="getShort"/><s name="written" fun="getString" data="num"/></sc></Message>
  <Message><nID>10006</nID><sc><s name="content" type="0"/></sc></Message>
</coding>)";

struct CodingTest : testing::Test {
    kit::ManualClock clock;
    kit::Scheduler scheduler{clock};
    Coding coding{Schema(DOCUMENT)};
};

TEST_F(CodingTest, ReadsRecordsByTheirCountAndIgnoresWhatFollows) {
    const auto reply = coding.decode("\0\x03\0\x02\0\x01\0\x05\0\0\0\0\0\x02\0\x03\0\0\0\x3Cmore"s);
    ASSERT_TRUE(reply);
    EXPECT_EQ((*reply)["arr"].size(), 2u);
    EXPECT_EQ((*reply)["arr"][1]["stime"].integer(), 60);
}

TEST_F(CodingTest, AFieldMayNameItsOperationAndTakeAnotherOne) {
    EXPECT_EQ(coding.decode("\0\x05\0\x07"s), (Value{{"num", 7}, {"written", "7"}}));
}

TEST_F(CodingTest, ARefusalCarriesNothingElse) {
    EXPECT_EQ(coding.decode("\0\x04\xFF\x93"s), (Value{{"result", -109}}));
}

TEST_F(CodingTest, ReadsBareValuesAndPackedOnes) {
    const std::string body =
        "\0\x7F\0\x02\0\x03"s + "abc"s + "\0\0"s + kit::messagepack::write({{"win", 1}}) + "\x3F\xF0\0\0\0\0\0\0"s;
    const auto reply = coding.decode(body);
    ASSERT_TRUE(reply);
    EXPECT_EQ((*reply)["players"], Value::list({"abc", ""}));
    EXPECT_EQ((*reply)["info"]["win"].integer(), 1);
    EXPECT_EQ((*reply)["rate"].real(), 1);
}

TEST_F(CodingTest, DropsAReplyThatIsBrokenAndKnowsOneWithoutFields) {
    for (const std::string& broken :
         {"\0\x03\0\x02\0\x01"s, "\0\x03\xFF\xFF"s, "\0\x03\x7F\xFF\0\0"s, "\0\x63"s, "\0"s})
        EXPECT_FALSE(coding.decode(broken));
    EXPECT_TRUE(coding.decode("\0\x4A"s)->isNull());
}

TEST_F(CodingTest, WritesArgumentsInTheOrderOfTheWire) {
    coding.clientValues["Player[token]"] = [] { return "x1"; };
    EXPECT_EQ(coding.encode(3, {}), "\0\x03"s) << "no fields: the id again";
    EXPECT_EQ(coding.encode(4, {"12"}), "\0\x0C"s);
    const Value killer = {{"gid", 9}, {"arr", Value::list({5, 6})}};
    EXPECT_EQ(coding.encode(74, {1, Value::list({killer})}), "\0\x01\0\x01\0\0\0\x09\0\x02\0\x05\0\x06\0\x02x1"s);
    EXPECT_EQ(coding.encode(6, {}, true), "\0\x06"s) << "chat keeps its own number";
}

TEST_F(CodingTest, ShowsTheTutorialWhatWentWellBeforeTheCommandSeesIt) {
    struct Lesson : Mediator {
        explicit Lesson(Value& seen) : Mediator("lesson") {
            on(Coding::NEWER_COMM, [&seen](const Notification& notification) { seen = notification.body; });
        }
    };
    Value seen;
    AppFacade::getInstance().registerMediator(std::make_shared<Lesson>(seen));
    coding.decode("\0\x04\0\x01\0\x02\0\x03"s);
    EXPECT_TRUE(seen.isNull()) << "no lesson is running";

    coding.tutorialRuns = [] { return true; };
    EXPECT_EQ((*coding.decode("\0\x04\xFF\x93"s))["coms"].integer(), 4);
    EXPECT_TRUE(seen.isNull()) << "a refusal teaches nothing";
    coding.decode("\0\x04\0\x01\0\x02\0\x03"s);
    EXPECT_EQ(seen["coms"].integer(), 4);
    AppFacade::getInstance().clear();
}

TEST(Schema, NamesTheMessageThatIsWrong) {
    const std::string_view faulty[] = {
        R"(<c><m><nID>5</nID><sc><s name="x" type="9"/></sc></m></c>)",
        R"(<c><m><nID>5</nID><sc><s name="n" type="1"/><s name="x" type="1" arrNum="1"/></sc></m></c>)",
    };
    for (const std::string_view document : faulty) {
        try {
            Schema{document};
            ADD_FAILURE() << document;
        } catch (const std::runtime_error& error) {
            EXPECT_TRUE(std::string_view(error.what()).starts_with("coding.xml, message 5: ")) << error.what();
        }
    }
}

}  // namespace
}  // namespace game
