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
    tap(10, 10, 500);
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

struct StageInSightTest : kit::PictureTest {
    void pass(int milliseconds) {
        for (; milliseconds > 0; milliseconds -= 50) {
            draw();
            stage.endFrame();
            clock.pass(50);
        }
    }
};

// A finger was already on its way when something came under it, and is felt only by what holds that.
TEST_F(StageInSightTest, ALateTapIsNotMeantForWhatIsNew) {
    const auto list = stage.add<kit::Sprite>(), row = list->add<kit::Sprite>();
    const auto buy = row->add<kit::Quad>(50.f, 50.f);
    std::string heard;
    const auto listen = [&](kit::DisplayObject& one, const char* name) {
        one.onTap(one.life(), [&heard, name] { heard += name; });
    };
    listen(*buy, "buy "), listen(*row, "row "), listen(*list, "list ");
    const auto tapAfter = [&](int milliseconds) {
        pass(milliseconds);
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
        {"it appears", [&] { buy->visible = false, pass(100), buy->visible = true; }, "row list "},
        {"all appear", [&] { list->visible = false, pass(100), list->visible = true; }, ""},
        {"the row shows another entry", [&] { stage.letGo(*row); }, "list "},
    };
    for (const auto& [what, happens, expected] : cases) {
        pass(1000);
        happens();
        EXPECT_EQ(tapAfter(350), expected) << what;
        pass(400);
        EXPECT_EQ(tapAfter(100), "buy row list ") << what;
    }
}

// But who taps at a door knows the room behind it, and reaches for what stands there.
TEST_F(StageInSightTest, WhatHisOwnTapHasBroughtAPlayerTouchesAtOnce) {
    const auto door = stage.add<kit::Quad>(64.f, 64.f), room = stage.add<kit::Quad>(64.f, 64.f);
    const auto tap = [&](float x) {
        for (const Phase phase : {Phase::Began, Phase::Ended}) stage.touch(0, phase, {x, 10});
    };
    int touched = 0;
    room->onTap(room->life(), [&] { ++touched; });
    door->onTap(door->life(), [] {});
    constexpr float DOOR = 5, BESIDE = 10, FAR = 60;
    const struct {
        const char* what;
        int appearsAfter;  // ms since his tap
        float finger;
        int touched;
        bool isOther = false;
    } cases[] = {
        {"he opens it", 0, FAR, 1},
        {"it has to be loaded", 100, FAR, 1},
        {"he taps at the door again", 0, BESIDE, 0},
        {"it comes by itself", 600, FAR, 0},
        {"an answer has changed it", 50, FAR, 0, true},
    };
    for (const auto& [what, appearsAfter, finger, expected, isOther] : cases) {
        room->visible = false, touched = 0;
        pass(1000);
        tap(DOOR);
        pass(appearsAfter);
        room->visible = true;
        pass(50);
        if (isOther) stage.letGo(*room);
        pass(300);
        tap(finger);
        EXPECT_EQ(touched, expected) << what;
    }
}

// He still sees the last picture, and taps at what stands in it.
TEST_F(StageInSightTest, NobodyTouchesWhatIsNotShownYet) {
    const auto door = stage.add<kit::Quad>(64.f, 64.f), room = stage.add<kit::Quad>(64.f, 64.f);
    const auto tap = [&](float x) {
        for (const Phase phase : {Phase::Began, Phase::Ended}) stage.touch(0, phase, {x, 10});
    };
    int touched = 0;
    room->onTap(room->life(), [&] { ++touched; });
    door->onTap(door->life(), [] {});
    for (const bool isPatient : {true, false}) {
        room->visible = false, touched = 0;
        pass(1000);
        tap(5);
        stage.keepsPicture = room->visible = true;
        pass(350);
        if (!isPatient) tap(60);
        EXPECT_EQ(touched, 0);
        pass(100);
        stage.keepsPicture = false;
        pass(50);
        tap(60);
        EXPECT_EQ(touched, isPatient) << "who has tapped elsewhere does not expect it";
    }
}

TEST_F(StageInSightTest, WhoGoesOnTappingAnswersNobodyWhoSpeaksUpMeanwhile) {
    const auto raise = stage.add<kit::Quad>(64.f, 64.f), speech = stage.add<kit::Quad>(64.f, 64.f);
    speech->visible = false;
    int answers = 0;
    raise->onTap(raise->life(), [] {});
    speech->onTap(speech->life(), [&] { ++answers; });
    const auto tap = [&] {
        for (const Phase phase : {Phase::Began, Phase::Ended}) stage.touch(0, phase, {10, 10});
    };
    pass(1000), tap(), pass(100);
    speech->visible = true;
    pass(350), tap();
    for (int i = 0; i < 3; ++i) pass(450), tap();
    EXPECT_EQ(answers, 0);
    pass(600), tap();
    EXPECT_EQ(answers, 1) << "now he has looked up";
}

TEST_F(StageTest, WhoGoesOnTappingMeansWhatHeBeganWith) {
    const auto lay = [&](const char* name) {
        const auto page = stage.add<kit::Quad>(100.f, 100.f);
        page->name = name;
        page->onTap(page->life(), [this, page = page.get()] { heard.push_back(page->name), page->removeFromParent(); });
    };
    for (const char* page : {"thing", "back", "back", "use"}) lay(page);
    float x = 5;
    for (const int pause : {350, 250, 250, 450, 150}) tap(x += 5, 10, pause), stage.endFrame();
    EXPECT_EQ(heard, std::vector<std::string>{"use"}) << "and not what lay behind";
    for (int i = 0; i < 5; ++i) tap(10, 10, i ? 350 : 600), stage.endFrame();
    EXPECT_EQ(heard, (std::vector<std::string>{"use", "back", "back"})) << "he wants to go home";
    tap(10, 10, 600);
    EXPECT_EQ(heard.back(), "thing");
}

TEST_F(StageTest, AButtonThatBecomesAnotherThingWithEachTapStaysAlive) {
    int levels = 0;
    const auto raise = stage.add<kit::Quad>(50.f, 50.f);
    raise->onTap(raise->life(), [&] { ++levels, stage.letGo(*raise); });
    for (int i = 0; i < 6; ++i) tap(10, 10, 450), stage.endFrame();
    EXPECT_EQ(levels, 6);
    for (int i = 0; i < 6; ++i) tap(10, 10, 250), stage.endFrame();
    EXPECT_EQ(levels, 11) << "the first quick one may have been a double tap";
}

// Who has seen what his taps do there, and goes on, gets all that he taps for.
TEST_F(StageInSightTest, ASteadyHandIsNoDoubleTap) {
    const auto raise = stage.add<kit::Quad>(64.f, 64.f);
    const struct {
        const char* what;
        int taps, pause, answer;  // ms
        bool costsMore;           // the next time
        int levels;
    } cases[] = {
        {"a double tap", 2, 150, 50, false, 1},
        {"ten of a thing", 10, 200, 50, false, 9},
        {"ten levels", 10, 200, 50, true, 8},
        {"on a slow line", 10, 200, 350, true, 4},
        {"while no answer comes", 10, 200, 3000, true, 1},
        {"until it has come", 10, 200, 1700, true, 1},
    };
    int levels = 0, left = 0;  // ms until the answer
    const auto* now = cases;
    raise->onTap(raise->life(), [&] {
        if (left > 0) return;  // the same is not asked again meanwhile
        ++levels, left = now->answer;
        kit::Stage::hasActed();
    });
    for (const auto& one : cases) {
        now = &one, levels = left = 0;
        pass(1000);
        for (int i = 0; i < one.taps; ++i) {
            for (const Phase phase : {Phase::Began, Phase::Ended}) stage.touch(0, phase, {10, 10});
            for (int waited = 0; waited < one.pause; waited += 50) {
                pass(50);
                if (left > 0 && (left -= 50) == 0 && one.costsMore) stage.letGo(*raise);
            }
        }
        EXPECT_EQ(levels, one.levels) << one.what;
    }
}

TEST_F(StageTest, ADoubleTapPaysOnce) {
    int paid = 0;
    const auto buy = stage.add<kit::Quad>(50.f, 50.f);
    buy->onTap(buy->life(), [&] { ++paid, kit::Stage::hasActed(); });
    tap(10, 10), tap(10, 10, 200);
    EXPECT_EQ(paid, 1);
    tap(10, 10, 200), tap(40, 40, 100);  // elsewhere: another thing, perhaps
    EXPECT_EQ(paid, 3);
}

// All that he does during a frame is heard after it, and he has not seen that one yet.
TEST_F(StageInSightTest, ASlowMachineTakesNoHastyTapForAThoughtfulOne) {
    const auto room = stage.add<kit::Quad>(64.f, 64.f), buy = stage.add<kit::Quad>(32.f, 64.f);
    const auto door = stage.add<kit::Quad>(8.f, 64.f);
    int paid = 0, touched = 0;
    room->onTap(room->life(), [&] { ++touched; });
    buy->onTap(buy->life(), [&] { ++paid, kit::Stage::hasActed(); });
    door->onTap(door->life(), [&] { room->visible = true; });
    const auto frame = [&](int milliseconds, float finger = 0) {
        for (const Phase phase : {Phase::Began, Phase::Ended})
            if (finger > 0) stage.touch(0, phase, {finger, 10});
        draw();
        clock.pass(milliseconds);
        stage.endFrame();
    };
    constexpr float DOOR = 5, BUY = 10, BESIDE = 60;
    for (const int slow : {350, 600}) {
        room->visible = true, paid = touched = 0;
        for (int i = 0; i < 3; ++i) frame(slow);
        frame(slow, BUY), frame(slow, BUY);
        EXPECT_EQ(paid, 1) << "a double tap, " << slow;
        room->visible = false, frame(slow), frame(slow), frame(slow);
        room->visible = true, frame(slow);
        frame(slow, BESIDE);
        EXPECT_EQ(touched, 0) << "it came while his finger did, " << slow;
        frame(slow), frame(slow), frame(slow, BESIDE);
        EXPECT_EQ(touched, 1) << "he has seen it, " << slow;
        frame(slow), frame(slow), frame(slow, BUY);
        EXPECT_EQ(paid, 2) << "he buys again, " << slow;
        room->visible = false, touched = 0, frame(slow), frame(slow);
        frame(slow, DOOR), frame(slow, BESIDE);
        EXPECT_EQ(touched, 0) << "he has not seen what he opens, " << slow;
        frame(slow, BESIDE);
        EXPECT_EQ(touched, 1) << "and now he has, " << slow;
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
