#pragma once

#include <gmock/gmock.h>

#include "game/core/Global.h"
#include "game/core/Notifications.h"
#include "game/core/OwnStorage.h"
#include "game/core/Prompts.h"
#include "game/model/UserInfoModel.h"
#include "game/net/Coding.h"
#include "game/net/Comm.h"
#include "game/session/GameClock.h"
#include "game/session/GameCommand.h"
#include "game/session/InitialCommand.h"
#include "game/session/UserInfoCommand.h"
#include "kit/platform/Loopback.h"

namespace game {

// A player whose connection has just opened. The server beside him only writes down what it is asked.
struct ServerBeside : testing::Test {
    kit::ManualClock clock;
    kit::Scheduler scheduler{clock};
    kit::Loopback line;

    void SetUp() override {
        AppFacade& app = AppFacade::getInstance();
        app.registerCommand<InitialCommand>(InitialCommand::INTIAL_COMM);
        app.registerCommand<UserInfoCommand>(UserInfoCommand::USERINFO_COMMAND);
        app.registerCommand<GameCommand>(notify::GAME_COMMAND);
        app.registerCommand<GenerallyCommand>(GenerallyCommand::GENERALLY_COMMAND);
        Global::GAME_STATUS = GameStatus::INIT;
        Global::chooseServer("127.0.0.1", "雁岭群雄", "s1");
        Global::CURRENT_SERVER_PORT = line.port;
        GameClock::start();
        for (const Schema::Field& field : Coding::instance().schema().find(NET_COMM_USERINFO)->request)
            if (field.argument < 0) Coding::instance().clientValues[field.name] = [] { return "zhao"; };
        server().initial();
        ASSERT_TRUE(kit::happens(scheduler, [] { return server().isConnected(); }));
        line.accept();
        EXPECT_EQ(asked(), std::vector<int>{NET_COMM_USERINFO});
    }
    void TearDown() override {
        sendNotification(notify::GAME_COMMAND, {}, notify::RESET_GAME);
        AppFacade::getInstance().clear();
        Global::GAME_STATUS = GameStatus::INIT;
    }
    static constexpr std::int64_t NEVER = 1LL << 60;  // the server's last answer, when it is not silent

    // All that was asked since the last look.
    std::vector<int> asked() {
        constexpr int MARK = 243, HEARTBEAT = 4000;
        if (!server().isConnected()) return {};
        server().communicator()->sendCommand(MARK);
        std::vector<int> ids;
        while (ids.empty() || ids.back() != MARK) {
            frames_ += line.receive();
            for (std::size_t size = 0; frames_.size() > 4 && frames_.size() >= (size = byte(0) | byte(1) << 8);) {
                if (const int id = byte(4) << 8 | byte(5); id != HEARTBEAT) ids.push_back(id);
                frames_.erase(0, size);
            }
        }
        ids.pop_back();
        return ids;
    }
    bool isAsked(int id) { return testing::Value(asked(), testing::Contains(id)); }

    static void answer(int id, const Value& reply = Value::object()) { server().hear(id, reply); }
    static void logIn(Value reply = Value::object()) {
        reply.set("result", 1);
        answer(NET_COMM_USERINFO, reply);
    }
    // Everything has loaded.
    void play(Value reply = Value::object()) {
        logIn(std::move(reply));
        server().forget();
        Global::GAME_STATUS = GameStatus::GAME;
        UserInfoModel::isLoaded = true;
        asked();
    }
    // He was away, and is greeted on a new connection.
    void comeBack(const Value& reply = Value::object()) {
        server().reconnect();
        ASSERT_TRUE(kit::happens(scheduler, [] { return server().isConnected(); }));
        line.accept();
        logIn(reply);
    }
    // Each has two frames: whoever has waited long enough still hears what came in the first.
    void seconds(int count) {
        for (int i = 0; i < count; ++i) clock.pass(1000), scheduler.advance(), scheduler.advance();
    }

private:
    std::size_t byte(std::size_t at) const { return static_cast<unsigned char>(frames_[at]); }

    OwnStorage storage_;
    std::string frames_;
};

// Holds the question that the player sees.
struct Desk : Mediator {
    Desk() : Mediator("desk") {
        on(GlobalAlert::ALERT_SHOW, [this](const Notification& n) {
            question = n.body.thing<GlobalAlert::Question>();
            ++asked;
        });
        on(GlobalAlert::ALERT_TAKE_BACK, [this](const Notification& n) {
            if (question && question->about == n.body.text()) question.reset();
        });
    }
    std::shared_ptr<GlobalAlert::Question> question;
    int asked = 0;
};

inline std::shared_ptr<Desk> desk() {
    auto made = std::make_shared<Desk>();
    AppFacade::getInstance().registerMediator(made);
    return made;
}

// Counts the notifications of one name.
struct Counter : Mediator {
    explicit Counter(std::string_view notification) : Mediator(notification) {
        on(notification, [this](const Notification&) { ++count; });
    }
    int count = 0;
};

inline std::shared_ptr<Counter> counter(std::string_view notification) {
    auto made = std::make_shared<Counter>(notification);
    AppFacade::getInstance().registerMediator(made);
    return made;
}

}  // namespace game
