#include "ServerBeside.h"
#include "game/session/ChatCommunicatorProxy.h"

namespace game {
namespace {

using namespace std::literals;

struct ChatCommunicatorProxyTest : testing::Test {
    kit::ManualClock clock;
    kit::Scheduler scheduler{clock};
    kit::Loopback line;
    std::shared_ptr<ChatCommunicatorProxy> chat = std::make_shared<ChatCommunicatorProxy>();
    std::string heard;

    struct Screens : Mediator {
        explicit Screens(std::string& heard) : Mediator("screens") {
            for (const std::string_view name : {ChatCommunicatorProxy::NET_WORLDRECEIVE,
                                                ChatCommunicatorProxy::SYSTEM_MSG_SEND, "TOWN_SHOW_SPEECH"sv})
                on(name, [&heard](const Notification& n) { heard += n.name + ":" + n.body["msg"].text() + " "; });
        }
    };

    void SetUp() override {
        Global::chooseServer("127.0.0.1", "", "");
        Global::CURRENT_CHATSERVER_PORT = line.port;
        UserInfoModel::nId = 7;
        UserInfoModel::strNickName = "赵云";
        AppFacade::getInstance().registerMediator(chat);
        AppFacade::getInstance().registerMediator(std::make_shared<Screens>(heard));
        sendNotification("OPEN_CHAT");
        expectLogin();
    }
    void TearDown() override {
        sendNotification("CLOSE_CHAT");
        AppFacade::getInstance().clear();
        UserInfoModel::clear();
    }
    void expectLogin() {
        ASSERT_TRUE(kit::happens(scheduler, [&] { return clock.pass(100), line.called(); }));
        line.accept();
        EXPECT_EQ(received(), "\x08\0\0\x01\0\0\0\x07"s);
    }
    std::string received() {
        return kit::happens(scheduler, [&] { return line.spokenTo(); }) ? line.receive() : "";
    }
    void receive(const std::string& body) {
        line.send(std::string{static_cast<char>(body.size() + 2), '\0'} + body);
        const std::string before = heard;
        kit::happens(scheduler, [&] { return heard != before; });
    }
    static std::string text(const std::string& text) {
        return std::string{'\0', static_cast<char>(text.size())} + text;
    }
};

TEST_F(ChatCommunicatorProxyTest, AsksForTheBulletinsAndShowsThemAgainLater) {
    line.send("\x06\0\0\x01\0\x01"s);
    EXPECT_EQ(received(), "\x04\0\0\x06\x04\0\0\x07"s);
    GameLoop::loop();
    receive("\0\x07\0\x02"s + text("") + text("开服"));
    EXPECT_EQ(heard, "SYSTEM_MSG_SEND:开服 ");
    const auto pass = [this](int seconds) {
        while (seconds-- > 0) clock.pass(1000), scheduler.advance();
    };
    pass(600);
    heard.clear();
    receive("\0\x07\0\x01"s + text("合服"));
    pass(1300);
    EXPECT_EQ(heard, "SYSTEM_MSG_SEND:合服 SYSTEM_MSG_SEND:合服 ") << "only the newest, from its own coming on";
    GameLoop::stop();
}

TEST_F(ChatCommunicatorProxyTest, HisOwnWordsOnlyHangOverHisHead) {
    const auto line = [](const std::string& who) {
        return "\0\x05"s + text(who) + text("<b>") + "\0\x01"s + text("") + "\0\0\0\0\0\0"s;
    };
    receive(line("赵云"));
    EXPECT_EQ(heard, "TOWN_SHOW_SPEECH:&lt;b&gt; ");
    receive(line("曹操"));
    EXPECT_EQ(heard, "TOWN_SHOW_SPEECH:&lt;b&gt; NET_WORLDRECEIVE:&lt;b&gt; TOWN_SHOW_SPEECH:&lt;b&gt; ");
}

TEST_F(ChatCommunicatorProxyTest, ComesBackByItselfAWhileAfterALoss) {
    line.hangUp();
    chat->chatWord("有人吗", 1, "");  // lost, and no harm done
    expectLogin();
}

}  // namespace
}  // namespace game
