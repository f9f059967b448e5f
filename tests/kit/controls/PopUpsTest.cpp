#include "kit/controls/PopUps.h"
#include "kit/display/Image.h"
#include "kit/display/Picture.h"

using namespace kit;

struct PopUpsTest : PictureTest {
    void look(int milliseconds) {
        for (; milliseconds > 0; milliseconds -= 25) pass(25), draw(), stage.endFrame();
    }
    void tap(float x) {
        for (const auto phase : {TouchPhase::Began, TouchPhase::Ended}) stage.touch(0, phase, {x, 10});
    }
};

// A question may come in the very moment in which he taps at something else.
TEST_F(PopUpsTest, OneThatComesByItselfFeelsNoFingerOnItsWay) {
    const auto button = stage.add<Quad>(10.f, 64.f), answer = std::make_shared<Quad>(64.f, 64.f);
    const auto question = std::make_shared<Control>();
    question->add(answer);
    int answers = 0;
    bool isHis = false;
    answer->onTap(answer->life(), [&] { ++answers; });
    button->onTap(button->life(), [&] {
        if (isHis) PopUps::show(stage, question);
    });
    for (const bool opensIt : {true, false}) {
        isHis = opensIt;
        look(1000), tap(5);
        if (!isHis) PopUps::show(stage, question);
        answers = 0;
        look(100), tap(60);
        EXPECT_EQ(answers, isHis);
        PopUps::close(*question);
    }
}
