#include "game/core/Notifications.h"
#include "game/view/MessageLayer.h"
#include "game/view/Questions.h"
#include "kit/controls/Alert.h"
#include "kit/display/Picture.h"

namespace game {
namespace {

struct QuestionsTest : kit::PictureTest {
    std::shared_ptr<Questions> questions = std::make_shared<Questions>(stage.add<MessageLayer>());
    std::string heard;

    void SetUp() override { AppFacade::getInstance().registerMediator(questions); }
    void TearDown() override {
        stage.removeAll();
        AppFacade::getInstance().clear();
    }

    // Says its letter when the player agrees, and the same in small when he does not.
    GlobalAlert::Question about(char letter) {
        return {.message = std::string(1, letter),
                .okHandler = [this, letter] { heard += letter; },
                .cancelHandler = [this, letter] { heard += static_cast<char>(std::tolower(letter)); }};
    }
    std::shared_ptr<kit::Alert> shown() {
        const auto* cover = dynamic_cast<const kit::Sprite*>(stage.children().back().get());
        return std::dynamic_pointer_cast<kit::Alert>(cover->children().back());
    }
    void tapButton(std::size_t index) { shown()->buttons().button(index).dispatch(kit::Event::TRIGGERED); }

    void touchButtonAfter(int milliseconds) {
        for (; milliseconds > 0; milliseconds -= 25) pass(25), draw(), stage.endFrame();
        const kit::Rect place = shown()->buttons().button(0).boundsIn(stage);
        for (const auto phase : {kit::TouchPhase::Began, kit::TouchPhase::Ended})
            stage.touch(0, phase, {place.x + place.width / 2, place.y + place.height / 2});
    }
};

TEST_F(QuestionsTest, EachStaysUntilItIsAnsweredAndTheNextWaits) {
    for (const char letter : {'A', 'B', 'C'}) GlobalAlert::ask(about(letter));
    EXPECT_EQ(shown()->message().text(), "A");
    tapButton(0);
    EXPECT_EQ(shown()->message().text(), "B");
    tapButton(1);
    tapButton(0);
    EXPECT_EQ(heard, "AbC");
    EXPECT_FALSE(questions->isAsking());
}

TEST_F(QuestionsTest, KeysAnswerOnlyWhatIsSafeToAnswer) {
    auto connection = about('A'), purchase = about('B'), leaving = about('C');
    connection.cancel = "退出";
    leaving.hearsEnter = true;
    for (const auto& question : {connection, purchase, leaving}) GlobalAlert::ask(question);
    questions->escape();
    EXPECT_FALSE(questions->enter());
    EXPECT_EQ(heard, "") << "another answer stands in the place of a plain no";
    tapButton(0);
    EXPECT_FALSE(questions->enter());
    questions->escape();
    EXPECT_TRUE(questions->enter());
    EXPECT_EQ(heard, "AbC");
}

TEST_F(QuestionsTest, OneThatHasAnsweredItselfLeaves) {
    auto silence = about('A');
    silence.about = "silence";
    for (const auto& question : {silence, about('B')}) GlobalAlert::ask(question);
    GlobalAlert::takeBack("silence");
    EXPECT_EQ(shown()->message().text(), "B");
    EXPECT_EQ(heard, "");
}

TEST_F(QuestionsTest, AResetEndsThoseOfThePlayer) {
    auto files = about('B');
    files.outlivesReset = true;
    for (const auto& question : {about('A'), files, about('C')}) GlobalAlert::ask(question);
    sendNotification(notify::FORGET_PLAYER);
    EXPECT_EQ(shown()->message().text(), "B");
    tapButton(0);
    EXPECT_EQ(heard, "B");
    EXPECT_FALSE(questions->isAsking());
}

// Whoever has read one taps on, and the next may ask whether the game is to end.
TEST_F(QuestionsTest, OneThatHasWaitedFeelsNoFingerOnItsWay) {
    GlobalAlert::ask(about('A'));
    GlobalAlert::ask({.message = "a wider one has its buttons elsewhere", .okHandler = [this] { heard += 'B'; }});
    touchButtonAfter(1000);
    touchButtonAfter(100);
    EXPECT_EQ(heard, "A");
    touchButtonAfter(1000);
    EXPECT_EQ(heard, "AB");
}

}  // namespace
}  // namespace game
