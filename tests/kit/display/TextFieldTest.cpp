/*
 * Checks how a text field wraps Chinese text, reads its markup and finds links, and what the
 * separate markup check reports. Wrapping is not asked for directly: linesOf rebuilds the lines
 * from the box of each character, so those tests also lean on characterBounds. Markup tests are
 * tables of input and expected result, and a failure prints the input.
 */
#include <gtest/gtest.h>

#include "kit/base/Utf8.h"
#include "kit/display/Glyphs.h"
#include "kit/display/TextField.h"
#include "kit/display/TextLayout.h"

namespace {

using kit::TextField;

// A character whose box lies lower than the last top begins a new line, so characters of one line
// must share one y, and the first line must not start below 0. If the boxes show more lines than
// lines() tells, lines.at throws.
std::vector<std::string> linesOf(const TextField& text) {
    std::vector<std::string> lines(static_cast<std::size_t>(text.lines()));
    const std::u16string shown = text.shown();
    float top = 0;
    std::size_t line = 0;
    for (std::size_t i = 0; i < shown.size(); ++i) {
        const kit::Rect box = text.characterBounds(i);
        if (box.y > top) ++line, top = box.y;
        if (shown[i] != u'\n') lines.at(line) += kit::toUtf8(std::u16string(1, shown[i]));
    }
    return lines;
}

// Widths are counted in characters of 28: 4 * 28 + 1 = 113 holds four. In the second case the
// comma would come fifth, so 江 goes down with it and the first line keeps three.
TEST(TextField, BreaksLinesWhereChineseMayBreak) {
    const struct {
        const char* text;
        float wrap;
        std::vector<std::string> lines;
    } CASES[] = {
        {"滚滚长江东逝水", 4 * 28 + 1, {"滚滚长江", "东逝水"}},
        {"滚滚长江，东逝水", 4 * 28 + 1, {"滚滚长", "江，东逝", "水"}},  // no comma begins a line
        {"去买【招贤榜】", 6 * 28 + 1, {"去买", "【招贤榜】"}},          // the name of a thing stays whole
        {"【滚滚长江】水", 4 * 28 + 1, {"【滚滚长", "江】水"}},          // if it can
        {"长江\n东逝水", 1000, {"长江", "东逝水"}},
        {"江江江江江", 10, {"江", "江", "江", "江", "江"}},  // narrower than a character: one a line
    };
    for (const auto& one : CASES) {
        TextField text(one.text);
        text.setWrap(one.wrap);
        EXPECT_EQ(linesOf(text), one.lines) << one.text;
    }
}

TEST(TextField, IsSharperInALargerWindowAndBreaksAtTheSamePlaces) {
    TextField text("滚滚 Yangtze, 东逝水 and more, 浪花淘尽 all heroes");
    text.setWrap(160);
    const std::vector<std::string> lines = linesOf(text);
    const kit::Rect bounds = text.textBounds();
    const float height = kit::glyph(U'江', {}).picture->height();
    kit::setTextSharpness(1.625);
    EXPECT_EQ(linesOf(text), lines);
    EXPECT_EQ(text.textBounds(), bounds);
    EXPECT_GT(kit::glyph(U'江', {}).picture->height(), height * 1.5);
    // The sharpness outlives this text field, so later tests need it back at 1. A failed EXPECT
    // does not leave the test, so this line is still reached.
    kit::setTextSharpness(1);
}

// Reading is lenient: tags may stay open, a stray closing tag vanishes, and an unknown entity or a
// lone < is shown as it stands.
TEST(TextField, ReadsTheGamesMarkup) {
    const std::pair<const char*, std::u16string> CASES[] = {
        {"<font color=\"#ff0000\",size='30'>银子</font>不足", u"银子不足"},
        {"一<br>二<br/>三", u"一\n二\n三"},
        {"1 < 2 &amp; 3 &gt; 2", u"1 < 2 & 3 > 2"},
        {"<font color=red>未关闭", u"未关闭"},
        {"曹&#x64cd;", u"曹操"},
        {"</b>&bogus;<", u"&bogus;<"},
    };
    for (const auto& [html, shown] : CASES) {
        TextField text;
        text.setHtml(html);
        EXPECT_EQ(text.shown(), shown) << html;
    }
}

TEST(TextField, TellsWhoWritesMarkupWhatItPassesOver) {
    const std::pair<const char*, const char*> CASES[] = {
        {"<p>1 < 2<br><font size='10',color='#FF5A48'>银子</font>不足 <a href='event:x'>去</a></p>", ""},
        {"<font color='#FF5A48'>银子", "<font> is never closed"},
        {"银子</font>", "</font> closes nothing"},
        {"<b><u>银子</b></u>", "<u> is not closed before </b>"},
        {"<span>银子</span>", "there is no tag <span>"},
        {"<font colour='#FF5A48'>银子</font>", "<font> takes no colour"},
        {"<font color='rad'>银子</font>", "there is no colour rad"},
        {"银子<br", "a tag has no >"},
    };
    for (const auto& [html, fault] : CASES) EXPECT_EQ(kit::markupFault(html), fault) << html;
}

TEST(TextField, TellsWhereALinkStands) {
    TextField text;
    text.setHtml("找<a href='event:guanyu'>关羽</a>去");
    ASSERT_EQ(text.links().size(), 1u);
    EXPECT_EQ(text.links()[0].href, "event:guanyu");
    EXPECT_EQ(text.links()[0].begin, 1u);
    // Links count in shown characters, without tags, so 找 is 0 and 关 is 1. The middle of the box
    // keeps clear of edges shared with neighbours.
    const kit::Rect box = text.characterBounds(text.links()[0].begin);
    EXPECT_EQ(text.characterAt({box.x + box.width / 2, box.y + box.height / 2}), 1u);
}

}  // namespace
