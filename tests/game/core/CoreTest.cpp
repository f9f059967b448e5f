/*
 * Checks the core helpers of the game: random numbers, screen fitting, the game's own JSON files,
 * text handling, logging, the one-second loop and the facade. Much of the state under test is
 * static, so tests and fixtures set it before use and undo what would otherwise point into a dead
 * fixture. Where time matters, the tests move a ManualClock by hand and let the scheduler run what
 * has come due. In the loop and facade tests the callbacks append letters to one string, which
 * shows both what ran and in which order.
 */
#include <gtest/gtest.h>

#include "game/core/AppFacade.h"
#include "game/core/CClog.h"
#include "game/core/CommonFunctions.h"
#include "game/core/GameLoop.h"
#include "game/core/Global.h"
#include "game/core/OwnFile.h"
#include "game/core/StringUtil.h"

namespace game {
namespace {

TEST(Global, DrawsTheSameNumbersAsTheServer) {
    Global::seed = 10;
    // Each draw starts from the seed the last one left, so the order counts: ten draws take the
    // seed from 10 to 12044. One draw more or less would put client and server out of step.
    for (const int expected : {71, 70, 20, 42, 72, 2, 79, 10, 90, 44}) EXPECT_EQ(Global::random(100), expected);
    EXPECT_EQ(Global::seed, 12044u);
    EXPECT_EQ(Global::random(0), 0);
    EXPECT_GE(Global::random(-7), 0);
}

// The scale grows in steps, and the scene is the screen width divided by it and cut to a whole
// number: 800 / 0.75 = 1066.67 gives 1066, 1280 / 1.3 = 984.6 gives 984. The last rows sit on both
// sides of a step: height 1024 still has 1.3 and 1025 has 1.5, 1280 still has 1.5 and 1281 has 2.
TEST(Global, ScalesTheSceneToTheScreen) {
    struct Case {
        int width, height;
        double scale;
        int scene;
    };
    for (const Case& c : {Case{800, 480, 0.75, 1066},
                          {960, 640, 1, 960},
                          {1280, 720, 1, 1280},
                          {1920, 1080, 1.5, 1280},
                          {2048, 1536, 2, 1024},
                          {1280, 900, 1.3, 984},
                          {960, 896, 1, 960},
                          {960, 1024, 1.3, 738},
                          {960, 1025, 1.5, 640},
                          {960, 1280, 1.5, 640},
                          {960, 1281, 2, 480}}) {
        Global::fitScreen(c.width, c.height);
        EXPECT_EQ(Global::SCALE_RATE, c.scale) << c.width << " × " << c.height;
        EXPECT_EQ(Global::SCENE_WIDTH, c.scene) << c.width << " × " << c.height;
    }
    // The scale and scene width are static and outlive the test, so it leaves them at a size with
    // scale 1.
    Global::fitScreen(960, 640);
}

// A record for the OwnFile test with one field of each kind that the faults speak of. The defaults
// stand in for what a file leaves out.
struct Tea {
    std::string name;
    int silver = 200;
    std::vector<double> cups;
    bool hot = false;

    // One template serves every visitor, so reading and writing name the fields alike; a field
    // left out here would be unknown in both directions.
    void members(auto& visit) { visit("name", name), visit("silver", silver), visit("cups", cups), visit("hot", hot); }
};

// The text is parsed, taken into Tea records, turned back into a value and compared with what was
// written; whatever got lost or changed on the way is the fault. Fields left out are no fault, as
// the empty entry in the first case shows. Entries are counted from 1 in the messages.
TEST(OwnFile, TellsWhatTheGameWouldPassOver) {
    const std::pair<const char*, const char*> CASES[] = {
        {R"([{"name": "龙井", "silver": 900, "cups": [1, 2.5], "hot": true}, {}])", ""},
        {R"([{}, {"nane": "龙井"}])", R"(tea.json, entry 2: the game knows no "nane")"},
        {R"([{"silver": "200"}])", R"(tea.json, entry 1, silver is "200" and should be a whole number)"},
        {R"([{"silver": 0.5}])", "tea.json, entry 1, silver is 0.5 and should be a whole number"},
        {R"([{"cups": 2}])", "tea.json, entry 1, cups is 2 and should be a list in [ ]"},
        {R"([{"hot": "true"}])", R"(tea.json, entry 1, hot is "true" and should be true or false)"},
    };
    for (const auto& [text, fault] : CASES) {
        const kit::Value written = kit::json::readOwn("tea.json", text);
        std::vector<Tea> taken;
        kit::fromValue(written, taken);
        // Stays empty when nothing is thrown, so the first case demands silence, not just another
        // message.
        std::string said;
        try {
            expectTaken(written, kit::toValue(taken), "tea.json");
        } catch (const std::exception& error) {
            said = error.what();
        }
        EXPECT_EQ(said, fault);
    }
}

// A place without an argument stays as it is. The places are filled one after another in the
// growing text, so an argument that itself contains {1} is filled by the next argument: "{0}"
// becomes "{1}" and then "b".
TEST(StringUtil, FillsPlacesInTheirOrder) {
    EXPECT_EQ(StringUtil::substitute("{0}-{0}-{1}", "a"), "a-a-{1}");
    EXPECT_EQ(StringUtil::substitute("{0}", "{1}", "b"), "b");
    EXPECT_EQ(StringUtil::substitute("{0} of {1}", 3, 7), "3 of 7");
}

// A rule lists characters and ranges, a leading ^ turns it round, and a backslash makes the hyphen
// an ordinary character. An empty rule lets nothing through, while no rule at all lets everything
// through.
TEST(StringUtil, KeepsWhatARuleAllows) {
    EXPECT_EQ(StringUtil::restrict("abc123", "0-9"), "123");
    EXPECT_EQ(StringUtil::restrict("abc123", "^0-9"), "abc");
    EXPECT_EQ(StringUtil::restrict("a-b", "\\-"), "-");
    EXPECT_EQ(StringUtil::restrict("abc", ""), "");
    EXPECT_EQ(StringUtil::restrict("abc", std::nullopt), "abc");
}

TEST(StringUtil, AnEmptyTextBeginsNothing) {
    EXPECT_TRUE(StringUtil::isPrefix("abc", "AB", true));
    EXPECT_FALSE(StringUtil::isPrefix("abc", "AB"));
    EXPECT_FALSE(StringUtil::isPrefix("abc", ""));
    EXPECT_FALSE(StringUtil::isSuffix("a", "ab"));
    // The two results are joined, so this holds only that a negative and a zero count yield "ab"
    // once between them.
    EXPECT_EQ(StringUtil::repeat("ab", -2) + StringUtil::repeat("ab", 0), "ab");
    // With false the front keeps its blanks and only the end is trimmed.
    EXPECT_EQ(StringUtil::trim(" \ta\n", false), " \ta");
}

TEST(CommonFunctions, TakesMarkupOutOfWhatPlayersSay) {
    EXPECT_EQ(CommonFunctions::filterHtml("a  <b>\tI'm"), "a &lt;b&gt; Im");
    // An ampersand is escaped where it begins an entity, so that a typed "&lt;" is shown as typed,
    // and left alone where it stands by itself.
    EXPECT_EQ(CommonFunctions::filterHtml(CommonFunctions::filter("&lt; is < & so on;")), "&amp;lt; is &lt; & so on;");
    EXPECT_EQ(CommonFunctions::plain("&#60;b>"), "&amp;#60;b&gt;");
    EXPECT_TRUE(CommonFunctions::checkIllegal("a>b"));
    EXPECT_FALSE(CommonFunctions::checkChar("abc123한"));
    EXPECT_TRUE(CommonFunctions::checkChar("中"));
    EXPECT_TRUE(CommonFunctions::checkNullText("  "));
}

// Catches in a string what the log would upload. The wall time, device, run time and user name are
// fixed, so a whole line can be compared.
struct LogTest : testing::Test {
    kit::ManualClock clock;
    kit::Scheduler scheduler{clock};
    std::string uploaded;

    void SetUp() override {
        clock.wallOffset = 1393981622045;  // 2014/03/05 09:07:02.045 in Beijing
        Global::DEVICE_ID = "phone";
        Global::LOG_TOTAL_RUN_TIME = 125;
        Log::upload = [this](const std::string& line) { uploaded = line; };
        Log::userName = [] { return "zhao"; };
    }
    void TearDown() override {
        // The function holds this fixture's address; left in place, a later log line would write
        // into a destroyed string.
        Log::upload = nullptr;
        Global::GAME_STATUS = GameStatus::INIT;
    }
};

TEST_F(LogTest, UploadsWhoWhenAndHowLongButNoSecret) {
    Global::GAME_STATUS = GameStatus::GAME;
    CClog(LogTag::SERVER, "Comm", "get {0}", "[http://s/login?password=abc&token=x1]");
    EXPECT_EQ(uploaded,
              "[phone] 2014/03/05 09:07:02.045 [sendtoserver] [Comm] -> get "
              "[http://s/login?password=***&token=***][zhao]  runTime:125\n");
    // Without this the line before would still stand here, and an empty string could not show that
    // nothing was uploaded.
    uploaded.clear();
    CClog("net", "Comm", "not for the server");
    EXPECT_EQ(uploaded, "");
}

// A space becomes %20 while + and / pass unchanged; other characters are written as their UTF-8
// bytes, three for 中, and small values keep their leading zero, as in %0A.
TEST(UrlEncode, KeepsWhatTheServersExpect) {
    EXPECT_EQ(UrlEncode("a b+中/\n"), "a%20b+%E4%B8%AD/%0A");
}

// Runs the static GameLoop on a manual clock. It is stopped in TearDown, while the scheduler still
// exists.
struct LoopTest : testing::Test {
    kit::ManualClock clock;
    kit::Scheduler scheduler{clock};
    std::string seen;

    void SetUp() override { GameLoop::loop(); }
    void TearDown() override { GameLoop::stop(); }
    // The dot follows the second's callbacks, so the letters before the n-th dot were called in
    // the n-th second.
    void seconds(int count) {
        for (int i = 0; i < count; ++i) {
            clock.pass(1000);
            scheduler.advance();
            seen += '.';
        }
    }
    std::shared_ptr<TimerObj> timer(char letter, int delay, int repeats) {
        return std::make_shared<TimerObj>([this, letter] { seen += letter; }, delay, repeats);
    }
};

// A delay of 3 with 2 repeats calls in seconds 3 and 6. Adding the same timer twice must not
// double its calls, and a delay of 0 never calls. The counter ends one past the repeats.
TEST_F(LoopTest, CallsATimerEveryDelaySecondsAndThenForgetsIt) {
    const auto twice = timer('a', 3, 2), never = timer('x', 0, 0);
    for (int i = 0; i < 2; ++i) GameLoop::addTimerObj(twice);
    GameLoop::addTimerObj(never);
    seconds(10);
    EXPECT_EQ(seen, "..a...a.....");
    EXPECT_EQ(twice->timerCount, 3);
}

TEST_F(LoopTest, ATimerThatLeavesInItsCallDoesNotSkipTheNext) {
    std::shared_ptr<TimerObj> first;
    // Captures by reference because first is still empty when the lambda is made; a copy would
    // stay empty.
    first = std::make_shared<TimerObj>([&] { GameLoop::removeTimerObj(*first), seen += 'a'; });
    const auto second = timer('b', 1, 0);
    GameLoop::addTimerObj(first);
    GameLoop::addTimerObj(second);
    seconds(2);
    // Both run in the first second, though the list shrinks while it is walked; 'b' has 0 repeats
    // and goes on without end.
    EXPECT_EQ(seen, "ab.b.");
}

// If the loop met the newly added timer in the same pass, several letters would stand before one
// dot.
TEST_F(LoopTest, ATimerThatJoinsAnewInItsCallRunsAgainInTheNextSecond) {
    std::shared_ptr<TimerObj> again;
    again = std::make_shared<TimerObj>([&] {
        seen += 'a';
        GameLoop::removeTimerObj(*again);
        GameLoop::addTimerObj(again);
    });
    GameLoop::addTimerObj(again);
    seconds(3);
    EXPECT_EQ(seen, "a.a.a.");
}

// Gives the facade mediators and a command that write into one string. Counting keeps its count in
// the object, so the number it writes tells whether the object was used before.
struct FacadeTest : testing::Test {
    AppFacade facade;
    std::string seen;

    struct Hearer : Mediator {
        Hearer(std::string_view name, std::string_view interest, Handler handler) : Mediator(name) {
            on(interest, std::move(handler));
        }
    };
    struct Counting : Command {
        explicit Counting(std::string& seen) {
            // Handles type 7, which the notification carries as the text "7".
            on(7, [this, &seen](const Value&) { seen += std::to_string(++count); });
        }
        int count = 0;
    };
    void hear(std::string_view name, Mediator::Handler handler) {
        facade.registerMediator(std::make_shared<Hearer>(name, "news", std::move(handler)));
    }
};

// The string is compared right after sending, with no scheduler in between, so delivery must
// happen inside the call. 'a' removes 'b' before its turn, and the command behind it must still be
// reached. The second mediator named "a" is turned away, so no 'x' appears.
TEST_F(FacadeTest, DeliversAtOnceInTheOrderOfJoiningEvenWhenHearersLeave) {
    hear("a", [this](const Notification&) {
        seen += 'a';
        facade.removeMediator("b");
    });
    hear("b", [this](const Notification&) { seen += 'b'; });
    facade.registerCommand("news", [this] { return std::make_unique<Counting>(seen); });
    hear("a", [this](const Notification&) { seen += 'x'; });  // the name is taken
    facade.sendNotification("news", {}, "7");
    EXPECT_EQ(seen, "a1");
    facade.sendNotification("news", {}, "7");
    EXPECT_EQ(seen, "a1a1") << "a command remembers nothing";
    // Passes by returning: a notification without hearers is no error.
    facade.sendNotification("nobody hears this");
}

}  // namespace
}  // namespace game
