#include <gtest/gtest.h>

#include "kit/base/Scheduler.h"
#include "kit/display/Image.h"
#include "kit/display/Picture.h"
#include "kit/display/Stage.h"

namespace {

using Phase = kit::TouchPhase;

class StageTest : public testing::Test {
protected:
    void tap(float x, float y, int later = 0) {
        clock.pass(later);
        stage.touch(0, Phase::Began, {x, y});
        stage.touch(0, Phase::Ended, {x, y});
    }

    kit::ManualClock clock;
    kit::Scheduler scheduler{clock};
    kit::Stage stage{100, 100};
    std::vector<std::string> heard;
    void listen(kit::DisplayObject& object, const std::string& who) {
        object.onTouch(object.life(), [this, who](const kit::Touch& touch) {
            if (touch.phase == Phase::Ended) heard.push_back(who + std::to_string(touch.taps));
            if (touch.phase == Phase::Cancelled) heard.push_back(who + " lost");
        });
    }
};

TEST_F(StageTest, GivesATouchToTheTopmostThenToItsParents) {
    const auto below = stage.add<kit::Quad>(100.f, 100.f);
    const auto box = stage.add<kit::Sprite>();
    const auto button = box->add<kit::Quad>(50.f, 50.f);
    const auto glass = stage.add<kit::Quad>(100.f, 100.f);
    glass->touchable = false;
    listen(*below, "below");
    listen(*box, "box");
    listen(*button, "button");
    tap(10, 10);
    tap(80, 80, 1000);
    EXPECT_EQ(heard, (std::vector<std::string>{"button1", "box1", "below1"}));
}

TEST_F(StageTest, CountsTapsAndTellsThemFromDrags) {
    listen(*stage.add<kit::Quad>(100.f, 100.f), "");
    tap(10, 10);
    tap(11, 10, 200);
    tap(10, 10, 1000);
    stage.touch(0, Phase::Began, {10, 10});
    stage.touch(0, Phase::Moved, {90, 10});
    stage.touch(0, Phase::Ended, {90, 10});
    EXPECT_EQ(heard, (std::vector<std::string>{"1", "2", "1", "0"}));
}

TEST_F(StageTest, ADoubleTapOnADoorTouchesNothingBehindIt) {
    const auto room = stage.add<kit::Quad>(100.f, 100.f);
    listen(*room, "room");
    const auto door = stage.add<kit::Quad>(100.f, 100.f);
    door->onTouch(door->life(), [&](const kit::Touch& touch) { door->visible = touch.phase != Phase::Ended; });
    tap(10, 10);
    tap(10, 10, 200);
    EXPECT_EQ(heard, std::vector<std::string>());
    tap(10, 10, 300);
    EXPECT_EQ(heard, std::vector<std::string>{"room1"});
}

TEST_F(StageTest, AHastyTapIsNotMeantForWhatTookThePlaceOfAButton) {
    listen(*stage.add<kit::Quad>(100.f, 100.f), "sell");
    const auto buy = stage.add<kit::Quad>(100.f, 100.f);
    listen(*buy, "buy");
    stage.touch(0, Phase::Began, {10, 10});
    buy->visible = false;  // an answer comes
    stage.touch(0, Phase::Ended, {10, 10});
    tap(10, 10, 200);
    EXPECT_EQ(heard, std::vector<std::string>{"buy lost"});
}

TEST_F(StageTest, AFingerIsLostWhenItsTargetCanNoLongerBeReached) {
    const auto box = stage.add<kit::Sprite>();
    const auto button = box->add<kit::Quad>(50.f, 50.f);
    const auto dark = std::make_shared<kit::Quad>(100.f, 100.f);
    listen(*box, "box"), listen(*button, "button");
    const struct {
        const char* what;
        std::function<void()> happens;
        std::vector<std::string> heard;
    } cases[] = {
        {"nothing", [] {}, {"button1", "box1"}},
        {"it is hidden", [&] { button->visible = false; }, {"button lost", "box lost"}},
        {"it is covered", [&] { stage.add(dark); }, {"button lost", "box lost"}},
        {"it becomes another thing", [&] { stage.letGo(*button); }, {"button lost", "box lost"}},
        {"it leaves", [&] { button->removeFromParent(); }, {"button lost", "box lost"}},
        {"all leave", [&] { box->removeFromParent(); }, {"button lost", "box lost"}},
    };
    for (const auto& [what, happens, expected] : cases) {
        stage.add(box), box->add(button);
        button->visible = true;
        dark->removeFromParent();
        clock.pass(1000);
        heard.clear();
        stage.touch(0, Phase::Began, {10, 10});
        happens();
        stage.endFrame();
        stage.touch(0, Phase::Ended, {12, 10});
        EXPECT_EQ(heard, expected) << what;
    }
}

// A finger was already on its way when something came under it, and is felt only by what holds that.
using StageInSightTest = kit::PictureTest;
TEST_F(StageInSightTest, ALateTapIsNotMeantForWhatIsNew) {
    const auto list = stage.add<kit::Sprite>(), row = list->add<kit::Sprite>();
    const auto buy = row->add<kit::Quad>(50.f, 50.f);
    std::string heard;
    const auto listen = [&](kit::DisplayObject& one, const char* name) {
        one.onTap(one.life(), [&heard, name] { heard += name; });
    };
    listen(*buy, "buy "), listen(*row, "row "), listen(*list, "list ");
    const auto tapAfter = [&](int milliseconds) {
        for (; milliseconds > 0; milliseconds -= 50) {
            draw();
            stage.endFrame();
            clock.pass(50);
        }
        heard.clear();
        for (const Phase phase : {Phase::Began, Phase::Ended}) stage.touch(0, phase, {10, 10});
        return heard;
    };
    const struct {
        const char* what;
        std::function<void()> happens;
        const char* heard;
    } cases[] = {
        {"nothing", [] {}, "buy row list "},
        {"it appears", [&] { buy->visible = false, tapAfter(100), buy->visible = true; }, "row list "},
        {"all appear", [&] { list->visible = false, tapAfter(100), list->visible = true; }, ""},
        {"the row shows another entry", [&] { stage.letGo(*row); }, "list "},
    };
    for (const auto& [what, happens, expected] : cases) {
        tapAfter(1000);
        happens();
        EXPECT_EQ(tapAfter(350), expected) << what;
        EXPECT_EQ(tapAfter(100), "buy row list ") << what;
    }
}

TEST_F(StageTest, AFingerMayRestLongerThanAViewStands) {
    struct View : kit::Sprite {
        explicit View(int& touches) : touches(touches) {
            button->onTouch(life(), [this](const kit::Touch&) { ++this->touches; });
        }
        int& touches;
        std::shared_ptr<kit::Quad> button = add<kit::Quad>(50.f, 50.f);
    };
    int touches = 0;
    auto view = stage.add<View>(touches);
    const auto button = view->button;  // somebody else holds it
    stage.touch(0, Phase::Began, {10, 10});
    view->removeFromParent();
    view.reset();
    stage.endFrame();
    EXPECT_EQ(touches, 2);
    stage.add(button);
    tap(10, 10, 1000);
    EXPECT_EQ(touches, 2);
}

TEST_F(StageTest, WhatScrollsTakesAFingerFromAllOthers) {
    const auto outer = stage.add<kit::Sprite>(), inner = outer->add<kit::Sprite>();
    const auto row = inner->add<kit::Quad>(50.f, 50.f);
    listen(*outer, "outer"), listen(*inner, "inner"), listen(*row, "row");
    stage.touch(0, Phase::Began, {10, 10});
    stage.take(0, *inner);
    stage.touch(0, Phase::Ended, {10, 10});
    EXPECT_EQ(heard, (std::vector<std::string>{"row lost", "outer lost", "inner0"}));
}

TEST_F(StageTest, AViewMayBuildAndRemoveItselfWhileItJoins) {
    struct Brief : kit::Sprite {
        void onAddedToStage() override {
            add<kit::Quad>(10.f, 10.f);
            removeFromParent();
        }
    };
    const auto brief = stage.add<Brief>();
    EXPECT_EQ(brief->stage(), nullptr);
    EXPECT_EQ(brief->children()[0]->stage(), nullptr);
    EXPECT_EQ(stage.count(), 0u);
}

TEST_F(StageTest, AnObjectThatHasNotGrownYetTakesNoTouch) {
    const auto below = stage.add<kit::Quad>(100.f, 100.f);
    const auto growing = stage.add<kit::Quad>(100.f, 100.f);
    growing->scaleX = growing->scaleY = 0;
    EXPECT_EQ(stage.hit({30, 30}), below.get());
}

TEST_F(StageTest, FindsPlacesThroughTurnedAndMirroredParents) {
    const auto box = stage.add<kit::Sprite>();
    box->x = 50, box->y = 50, box->scaleX = -2, box->rotation = 1.5707963f;
    const auto dot = box->add<kit::Quad>(10.f, 10.f);
    const kit::Point on = dot->toStage({5, 5});
    EXPECT_EQ(stage.hit(on), dot.get());
    const kit::Point back = dot->fromStage(on);
    EXPECT_NEAR(back.x, 5, 0.001);
    EXPECT_NEAR(back.y, 5, 0.001);
}

}  // namespace
