#include "ServerBeside.h"
#include "game/core/Prompts.h"

namespace game {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

struct CommTest : ServerBeside {
    static constexpr int DELETE = NET_COMM_MAIL_DEL, REFRESH = NET_COMM_HORSE_REFRESH;
    Comm& comm = server();
    std::vector<int> gone;  // letters, as the answers come

    bool remove(int letter) {
        return comm.ask(DELETE, {letter}, [this, letter](const Value& reply) {
            if (reply["result"].integer() == 1) gone.push_back(letter);
        });
    }
    static void answer(int result) { ServerBeside::answer(DELETE, {{"result", result}}); }
};

TEST_F(CommTest, EachAnswerGoesToWhoAskedForIt) {
    EXPECT_TRUE(remove(7));
    EXPECT_FALSE(remove(7)) << "a second tap";
    EXPECT_TRUE(remove(8));
    EXPECT_THAT(asked(), ElementsAre(DELETE)) << "the second letter waits for the first answer";
    EXPECT_EQ(comm.onItsWay(DELETE), Value::list({7}));
    answer(-1);
    EXPECT_THAT(asked(), ElementsAre(DELETE));
    answer(1);
    answer(1);  // nobody asked
    EXPECT_THAT(gone, ElementsAre(8));
    EXPECT_TRUE(remove(7)) << "what was answered can be asked again";
}

TEST_F(CommTest, ATapThatWaitsForASlowServerGivesASign) {
    play();
    const auto toasts = counter(GlobalMessage::MESSAGE_MESSAGE);
    remove(7);
    answer(1);
    seconds(2);
    EXPECT_EQ(toasts->count, 0);
    remove(8);
    seconds(2);
    EXPECT_EQ(toasts->count, 1);
}

TEST_F(CommTest, ABattleThatDoesNotBeginCanBeAskedForAgain) {
    play();
    const auto begin = [this] { return comm.ask(NET_COMM_HALVEX_WAR_START, {1, 1}, {}, Comm::AT_ONCE); };
    EXPECT_TRUE(begin());
    seconds(9);
    EXPECT_FALSE(begin());
    seconds(1);
    EXPECT_TRUE(begin());
    EXPECT_TRUE(comm.isConnected());
}

TEST_F(CommTest, EveryDrawCounts) {
    for (int tap = 0; tap < 3; ++tap) EXPECT_TRUE(comm.ask(REFRESH, {}, {}, Comm::EACH_TIME));
    for (int draw = 0; draw < 3; ++draw) {
        EXPECT_THAT(asked(), ElementsAre(REFRESH));
        comm.hear(REFRESH, {});
    }
    EXPECT_THAT(asked(), IsEmpty());
}

TEST_F(CommTest, ACommandKnowsWhatItsReplyAnswers) {
    struct Letters : Command {
        explicit Letters(Value& heard) {
            on(DELETE, [&heard](const Value&) { heard = server().question(); });
        }
    };
    Value heard;
    AppFacade::getInstance().registerCommand("LETTER_COMMAND", [&] { return std::make_unique<Letters>(heard); });
    remove(7);
    answer(1);
    EXPECT_EQ(heard, Value::list({7}));
    answer(1);
    EXPECT_TRUE(heard.isNull()) << "it came unasked";
}

TEST_F(CommTest, ANewConnectionAnswersNothingOfTheOldOne) {
    remove(7);
    line.hangUp();
    ASSERT_TRUE(kit::happens(scheduler, [&] { return !comm.isConnected(); }));
    comm.reconnect();
    ASSERT_TRUE(kit::happens(scheduler, [&] { return comm.isConnected(); }));
    line.accept();
    answer(1);
    EXPECT_THAT(gone, IsEmpty());
    EXPECT_TRUE(remove(7));
}

}  // namespace
}  // namespace game
