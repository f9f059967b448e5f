#include <gmock/gmock.h>

#include <filesystem>
#include <fstream>
#include <set>

#include "features/tutorial/Lesson.h"
#include "features/tutorial/Newer.h"
#include "game/core/Global.h"
#include "game/core/MenuType.h"
#include "game/model/UserInfoModel.h"
#include "game/view/Newer.h"
#include "kit/base/Scheduler.h"

namespace game {
namespace {

using Player = UserInfoModel;

std::string done(std::initializer_list<std::pair<int, int>> ranges) {
    std::string text(80, '0');
    for (const auto& [from, to] : ranges)
        for (int id = from; id <= to; ++id) text[static_cast<std::size_t>(id)] = '1';
    return text;
}

struct NewerTest : testing::Test {
    kit::ManualClock clock;
    kit::Scheduler scheduler{clock};
    std::shared_ptr<NewerMediator> mediator = std::make_shared<NewerMediator>();

    void SetUp() override { AppFacade::getInstance().registerMediator(mediator); }
    void TearDown() override {
        sendNotification("CLOSE_TIPS");
        AppFacade::getInstance().clear();
        Player::newer_point = 0, Player::newer_step.clear(), Player::passRoundNpcType = 0;
        Global::CURRENT_SCENE.clear();
    }
    void begin(const std::string& step, int stage) {
        Player::newer_point = step.empty() ? 0 : 1;
        Player::newer_step = step;
        Player::passRoundNpcType = stage;
        sendNotification("INIT_TIPS");
        for (int second = 0; second < 5; ++second) clock.pass(1000), scheduler.advance();
    }
    static void hear(int reply, Value body = Value::object()) {
        body.set("coms", reply);
        sendNotification("NEWER_COMM", body);
    }
};

TEST_F(NewerTest, ALessonThatHasBecomeNeedlessCountsAsDone) {
    Global::CURRENT_SCENE = MenuType::PALACE;
    begin(done({{0, 6}, {66, 67}}), 10003);
    EXPECT_EQ(Player::newer_step.substr(0, 9), "111111110") << "the battle of lesson 7 is won";
    EXPECT_TRUE(Player::isLearning());
}

TEST_F(NewerTest, AVictoryEndsTheFirstLessonAndADefeatDoesNot) {
    Global::CURRENT_SCENE = MenuType::TURN;  // nobody speaks there
    begin("", 10000);
    hear(61, {{"kind", 1}});
    hear(71);
    hear(87);
    hear(88);
    EXPECT_EQ(Player::newer_point, 0);
    Player::passRoundNpcType = 10001;
    hear(88);
    EXPECT_EQ(Player::newer_step.substr(0, 2), "10");
}

TEST_F(NewerTest, ABattleThatIsWonIsNotFoughtAgain) {
    Global::CURRENT_SCENE = MenuType::TURN;  // nobody speaks there
    begin(done({{0, 15}, {66, 70}}), 10005);
    hear(71);
    hear(87);
    Player::passRoundNpcType = 10006;
    hear(88);
    clock.pass(1000), scheduler.advance();
    EXPECT_EQ(Player::newer_step[16], '1') << "the first of its two battles was won before";
}

TEST_F(NewerTest, EndsWithItsLastLesson) {
    Global::CURRENT_SCENE = MenuType::TURN;
    begin(done({{0, 61}, {64, 72}}), 10024);
    EXPECT_EQ(Player::newer_step, done({{0, 72}}));
    EXPECT_FALSE(Player::isLearning());
}

// Each condition of the script is one that the game can tell of.
TEST(Lessons, AskForWhatThereIs) {
    for (const auto& [id, lesson] : Lesson::all()) {
        EXPECT_FALSE(lesson.steps.empty()) << id;
        EXPECT_TRUE(lesson.trigNext == 0 || Lesson::all().contains(lesson.trigNext)) << id;
        for (const LessonStep& step : lesson.steps) {
            EXPECT_THAT(step.nextCond,
                        testing::AnyOf("click_talk", "click_menu", "click_btn", "click_tip", "net_received"))
                << id;
            EXPECT_TRUE(step.nextCond != "click_talk" || !step.talk.empty() || !step.rect.empty()) << id;
            EXPECT_TRUE(step.nextCond != "net_received" || !step.net.empty()) << id;
        }
    }
}

// All running lessons hear all names. Whoever gave one of them to a second screen would end a lesson there.
TEST(Lessons, WaitForNamesThatOneScreenTells) {
    std::map<std::string, std::set<std::string>> screens;  // by the name without its number
    for (const auto& [id, lesson] : Lesson::all())
        for (const LessonStep& step : lesson.steps)
            if (step.nextCond == "click_btn" || step.nextCond == "click_tip")
                screens[step.tarName.substr(0, step.tarName.find_last_not_of("0123456789") + 1)].insert(step.father);
    std::map<std::string, int> tellers;
    for (const auto& file : std::filesystem::recursive_directory_iterator("src/features")) {
        if (!file.is_regular_file() || file.path().parent_path().filename() == "tutorial") continue;
        std::ifstream source(file.path());
        const std::string code{std::istreambuf_iterator<char>(source), {}};
        for (const auto& [name, fathers] : screens) tellers[name] += code.find('"' + name) != std::string::npos;
    }
    for (const auto& [name, fathers] : screens) {
        EXPECT_EQ(fathers.size(), 1u) << name;
        EXPECT_LE(tellers[name], 1) << name;
    }
}

TEST(Lessons, LeadFromTheMenuToEachHand) {
    constexpr int LONGEST_WAY = 12;
    for (const auto& [id, lesson] : Lesson::all())
        for (const LessonStep& step : lesson.steps) {
            const LessonStep* door = &step;
            for (int i = 0; i < LONGEST_WAY && door && !door->isInMenu(); ++i) door = door->door;
            EXPECT_TRUE(!step.hasHand() || (door && door->isInMenu())) << id << ": " << step.tarName;
        }
}

}  // namespace
}  // namespace game
