#include <gtest/gtest.h>

#include "game/assets/HaveHtmlImageLabel.h"
#include "kit/base/Scheduler.h"
#include "kit/display/Stage.h"

using namespace game;

TEST(HaveHtmlImageLabel, FollowsALinkOnEachLineThatItRunsOver) {
    const kit::ManualClock clock;
    const kit::Scheduler scheduler{clock};
    kit::Stage stage{960, 640};
    const auto speech = stage.add<HaveHtmlImageLabel>();
    speech->x = 100, speech->y = 50;
    speech->setWidth(200);
    speech->setWrap(true);
    std::string followed;
    stage.on(HaveHtmlImageLabel::LINK, [&](const kit::Event& link) { followed += link.data.text() + " "; });

    const auto tap = [&](std::size_t character) {
        const kit::Rect place = speech->field().characterBounds(character);
        const kit::Point at = speech->field().toStage({place.x + place.width / 2, place.y + place.height / 2});
        stage.touch(0, kit::TouchPhase::Began, at);
        stage.touch(0, kit::TouchPhase::Ended, at);
        stage.endFrame();
    };
    speech->setHtml("主公，貂蝉在<a href='event:winebar'>城中的<font color='#FF0000'>酒馆</font>里</a>等您。");
    speech->validate();
    const std::size_t begin = speech->field().links().front().begin, end = speech->field().links().back().end;
    ASSERT_NE(speech->field().characterBounds(begin).y, speech->field().characterBounds(end - 1).y);
    for (const std::size_t character : {begin - 1, begin, end - 1, end}) tap(character);
    EXPECT_EQ(followed, "winebar winebar ");

    speech->setHtml("主公，貂蝉已经走了，您来得太晚了。");
    speech->validate();
    tap(begin);
    EXPECT_EQ(followed, "winebar winebar ");
}

TEST(HaveHtmlImageLabel, LeavesRoomForAPictureNearItsEnd) {
    HaveHtmlImageLabel speech;
    const std::string picture = "<img src='rose'></img>", rest = "貂蝉送您一朵花，请您好好地收着它。";
    const std::pair<std::string, int> texts[] = {{rest + picture + "花", 3}, {picture + rest + rest, 1}, {"花", 1}};
    for (const auto& [text, lines] : texts) {
        speech.setHtml(text);
        EXPECT_EQ(speech.field().lines(), lines) << text;
    }
}
