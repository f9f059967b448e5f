// Plays at random, by a seed that it prints, for so many seconds of the game, which hurries:
//
//     tools/walk build/pictures/random build/sanitized/random 17 6000
//
// It touches whatever is there with two fingers, types, goes back and breaks the line, while the server's words come
// late or never. Now and then all is well again. Then the game must be, too: nothing covers it, a tap changes
// something, and the server can be reached. No frame may take long, whatever happens, and at the end the client shows
// what the server keeps.

#include <unistd.h>

#include <array>
#include <climits>
#include <csignal>
#include <cstdio>
#include <map>
#include <random>

#include "Agreement.h"
#include "Player.h"
#include "features/login/LoginLayer.h"
#include "game/core/Global.h"
#include "game/core/Notifications.h"
#include "game/net/Comm.h"
#include "game/rules/MathUtils.h"
#include "game/view/MessageLayer.h"
#include "kit/controls/Alert.h"
#include "kit/display/TextField.h"

namespace {

using Kind = kit::WindowEvent::Kind;
using Key = kit::WindowEvent::Key;

constexpr int SECOND = 30;              // frames
constexpr int ROUND = 25 * SECOND;      // of mischief, before all is well again
constexpr double LONGEST_FRAME = 3000;  // ms of the game's thread; with the sanitizers a busy machine may take 500
constexpr int STANDSTILL = 30;          // seconds after which a frame counts as endless

// Comes down, goes somewhere and is lifted: a tap, a hold or a drag.
struct Finger {
    kit::Point from = {}, to = {};
    int frames = 0, passed = 0;

    kit::Point place() const {
        const float part = static_cast<float>(passed) / static_cast<float>(frames);
        return {from.x + (to.x - from.x) * part, from.y + (to.y - from.y) * part};
    }
};

bool isTitle(const kit::DisplayObject& object) {
    return dynamic_cast<const game::LoginLayer*>(&object);
}

class RandomPlayer {
public:
    RandomPlayer(Player& player, unsigned seed) : player_(player), seed_(seed), dice_(seed) {}
    void playRound();
    void settle();

private:
    template <class Choices>
    const auto& oneOf(const Choices& choices) {
        return choices[below(static_cast<int>(std::size(choices)))];
    }
    int below(int end) { return std::uniform_int_distribution(0, end - 1)(dice_); }

    void comeBack();
    void answerQuestions();
    void act();
    void touch(Finger& finger);
    void type();
    void press();
    void loseConnection();
    void moveFingers();
    void frame();

    void expectLife();
    void expectTapsToWork();
    void expectServer();

    kit::Point anywhere();
    kit::Point something();
    std::string words() const;

    Player& player_;
    unsigned seed_;
    std::mt19937 dice_;
    std::array<Finger, 2> fingers_;
    std::map<std::string, int> touched_;  // how often, by what stands on it
};

void RandomPlayer::playRound() {
    player_.order("mischief=" + std::to_string(seed_));
    for (int i = 0; i < ROUND && player_.plays(); ++i) {
        if (below(6) == 0) act();
        frame();
    }
    player_.order("mischief=");
    if (!player_.plays()) return;
    expectLife();
    comeBack();
}

// What a bad line has swallowed comes with a new one.
void RandomPlayer::settle() {
    loseConnection();
    player_.wait(5);
    comeBack();
}

void RandomPlayer::comeBack() {
    const auto isSomewhere = [&] {
        answerQuestions();  // the game may give up an answer that was lost only now
        return player_.find(isTitle) || game::Global::GAME_STATUS == game::GameStatus::GAME;
    };
    player_.waitFor("the way back", isSomewhere, 60);
    player_.wait(5);  // his last tap at the title may have been the one that logs in
    if (!player_.find(isTitle)) return player_.waitForPalace();
    game::sendNotification(game::notify::LOGIN_SHOW);
    player_.enterPalace();
}

// As one who wants to go on. A button of the same name may lie behind the question.
void RandomPlayer::answerQuestions() {
    const auto isQuestion = [](const kit::DisplayObject& object) { return dynamic_cast<const kit::Alert*>(&object); };
    std::optional<kit::Point> answer;
    const auto isAnswerable = [&] {
        for (const char* one : {"重试", "取消", "拒绝", "确定"})
            if ((answer = player_.reach(one))) return true;
        return !player_.find(isQuestion);  // it leaves by itself when the line is back
    };
    while (player_.find(isQuestion)) {
        player_.wait(0.5);  // the stage ignores who taps before he can have seen it
        player_.waitFor("an answer that can be given", isAnswerable);
        if (answer) player_.tapAt(*answer);
    }
}

void RandomPlayer::act() {
    const int what = below(100);
    if (what < 1) return loseConnection();
    if (what < 8) return press();
    if (what < 15) return type();
    for (Finger& finger : fingers_)
        if (finger.passed == finger.frames) return touch(finger);
}

void RandomPlayer::touch(Finger& finger) {
    constexpr int LENGTHS[] = {1, 1, 1, 1, 2, 2, 3, 3, 10, SECOND, 2 * SECOND};
    const bool again = below(5) == 0;  // a double tap, when it follows soon
    const kit::Point from = again ? finger.from : something();
    finger = {.from = from, .to = below(4) ? from : below(2) ? something() : anywhere(), .frames = oneOf(LENGTHS)};
    std::printf("touch %.0f,%.0f to %.0f,%.0f in %d\n", from.x, from.y, finger.to.x, finger.to.y, finger.frames);
    player_.take(
        {.kind = Kind::TouchBegan, .finger = static_cast<int>(&finger - fingers_.data()), .x = from.x, .y = from.y});
}

void RandomPlayer::moveFingers() {
    for (Finger& finger : fingers_) {
        if (finger.passed == finger.frames) continue;
        ++finger.passed;
        const kit::Point at = finger.place();
        const Kind kind = finger.passed == finger.frames ? Kind::TouchEnded : Kind::TouchMoved;
        player_.take({.kind = kind, .finger = static_cast<int>(&finger - fingers_.data()), .x = at.x, .y = at.y});
    }
}

void RandomPlayer::type() {
    static const std::string TEXTS[] = {"a",     " ", "赵子龙", "😀", "%s<b>&'\"\\", "17", std::string(300, 'W'),
                                        "مرحبا", "\n"};
    const std::string& text = oneOf(TEXTS);
    std::printf("type %.20s\n", text.c_str());
    player_.take({.kind = below(4) ? Kind::Text : Kind::Composing, .text = text});
}

void RandomPlayer::press() {
    constexpr Key KEYS[] = {Key::Enter, Key::Backspace, Key::Delete, Key::Left, Key::Right,
                            Key::Home,  Key::SelectAll, Key::Copy,   Key::Cut,  Key::Paste};
    const Key key = oneOf(KEYS);
    const bool isEscape = below(2) == 0;
    std::printf("press %d\n", isEscape ? -1 : static_cast<int>(key));
    player_.take({.kind = isEscape ? Kind::Back : Kind::Key, .key = key, .shift = below(2) == 0});
}

void RandomPlayer::loseConnection() {
    std::puts("the line breaks");
    player_.order("hang_up=1");
}

// What the frame costs the game's own thread; a busy machine is not the game's fault.
void RandomPlayer::frame() {
    const auto spent = [] {
        timespec now;
        clock_gettime(CLOCK_THREAD_CPUTIME_ID, &now);
        return static_cast<double>(now.tv_sec) * 1e3 + static_cast<double>(now.tv_nsec) / 1e6;
    };
    alarm(STANDSTILL);
    const double before = spent();
    moveFingers();
    player_.frame();
    alarm(0);
    const double length = spent() - before;
    if (length < LONGEST_FRAME) return;
    player_.picture("long-frame");
    throw std::runtime_error("a frame took " + std::to_string(length) + " ms");
}

kit::Point RandomPlayer::anywhere() {
    const kit::Stage& stage = player_.stage();
    return {static_cast<float>(below(static_cast<int>(stage.stageWidth()))),
            static_cast<float>(below(static_cast<int>(stage.stageHeight())))};
}

// Small things as often as large ones, and first what has been touched the least.
kit::Point RandomPlayer::something() {
    constexpr int LOOKS = 100;
    kit::Point best = anywhere();
    int least = INT_MAX;
    std::string chosen;
    for (int i = 0; i < LOOKS; ++i) {
        const kit::Point place = anywhere();
        std::string thing;
        for (const kit::DisplayObject* at = player_.stage().hit(place); at; at = at->parent()) {
            const auto* button = dynamic_cast<const kit::Button*>(at);
            thing += at->name + (button ? button->label() : "") + '/';
        }
        const int times = touched_[thing];
        if (times < least) least = times, best = place, chosen = thing;
    }
    ++touched_[chosen];
    return best;
}

void RandomPlayer::expectLife() {
    while (fingers_[0].passed < fingers_[0].frames || fingers_[1].passed < fingers_[1].frames) frame();
    const auto covers = [&](const kit::DisplayObject& object) {
        return dynamic_cast<const game::MessageLayer*>(object.parent()) &&
               object.width() >= player_.stage().stageWidth();
    };
    const auto isFree = [&] {
        answerQuestions();  // a login that has failed asks above its cover
        return !player_.find(covers);
    };
    player_.waitFor("the end of a cover", isFree, 60);
    expectTapsToWork();
    expectServer();
}

// All that can be read, but for what counts by itself.
std::string RandomPlayer::words() const {
    std::string all;
    player_.find([&](const kit::DisplayObject& object) {
        const auto* field = dynamic_cast<const kit::TextField*>(&object);
        all += object.name;
        for (const char c : field ? field->text() : std::string())
            if (c < '0' || c > '9') all += c;
        return false;
    });
    return all;
}

void RandomPlayer::expectTapsToWork() {
    constexpr int TRIES = 60;
    for (int i = 0; i < TRIES; ++i) {
        const std::string before = words();
        player_.tapAt(something());
        for (int wait = 0; wait < SECOND; ++wait) frame();
        if (words() != before) return;
    }
    player_.picture("dead");
    throw std::runtime_error("no tap changes anything");
}

// Whoever is in the game can reach the server, or is asked what to do, until he can or stands at the title again.
void RandomPlayer::expectServer() {
    using game::Global;
    const std::int64_t heard = Global::PRE_RECEIVE_MSG;
    const auto answers = [&, seconds = 0]() mutable {
        constexpr int PATIENCE = 25;  // the game looks after a silent line when nothing has been sent for a while
        answerQuestions();
        if (seconds++ % PATIENCE == 0) game::server().sendCommand(NET_COMM_SERVER_TIME);
        player_.wait(1);
        return Global::PRE_RECEIVE_MSG > heard || player_.find(isTitle);
    };
    player_.waitFor("an answer of the server", answers, 60);
}

}  // namespace

int main(int count, char** arguments) try {
    const unsigned seed = count > 2 ? static_cast<unsigned>(std::atoi(arguments[2])) : std::random_device()();
    const int seconds = count > 3 ? std::atoi(arguments[3]) : 600;
    std::setvbuf(stdout, nullptr, _IOLBF, 0);  // what a crash cuts off would be missing
    std::printf("seed %u\n", seed);
    std::signal(SIGALRM, [](int) { std::abort(); });

    Player player(count > 1 ? arguments[1] : "random-pictures", {.width = 480, .height = 320});
    game::MathUtils::dice().seed(seed);
    player.enterPalace();
    RandomPlayer random(player, seed);
    const auto played = [] { return static_cast<int>(kit::Scheduler::current().clock().ticks() / 1000); };
    while (player.plays() && (played() < seconds || game::Global::isInBattle())) random.playRound();
    if (player.plays()) return random.settle(), expectAgreement(player), 0;
    const std::string next = std::to_string(seed + 1), left = std::to_string(seconds - played());
    execl(arguments[0], arguments[0], arguments[1], next.c_str(), left.c_str(), nullptr);
} catch (const std::exception& fault) {
    std::fprintf(stderr, "random: %s\n", fault.what());
    return 1;
}
