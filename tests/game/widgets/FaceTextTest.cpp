#include <gtest/gtest.h>

#include "game/widgets/FaceText.h"

namespace game {
namespace {

TEST(FaceText, ShowsWhatThePlayerWroteWithRoomForHisFaces) {
    const struct {
        std::string travels, shown;
    } LINES[] = {{"a&lt;b&gt;&amp;", "a<b>&amp;"},
                 {"&amp;lt; is &lt;", "&lt; is <"},
                 {"好" + FaceText::code(3) + "！", "好\u3000\u2002！"}};
    for (const auto& line : LINES) {
        const FaceText text({.text = line.travels, .width = 300});
        const auto* words = dynamic_cast<const kit::TextField*>(text.children().front().get());
        ASSERT_TRUE(words);
        EXPECT_EQ(words->text(), line.shown);
    }
}

}  // namespace
}  // namespace game
