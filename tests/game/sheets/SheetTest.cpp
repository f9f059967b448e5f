#include <gmock/gmock.h>

#include "game/core/Global.h"
#include "game/sheets/Proof.h"
#include "game/sheets/Sheet.h"
#include "kit/base/Json.h"
#include "kit/controls/Finger.h"
#include "kit/controls/Label.h"

namespace game {
namespace {

using testing::ElementsAre;

struct SheetTest : testing::Test, Finger {
    std::vector<std::string> heard;

    Sheet lay(std::string_view items) {
        stage.removeAll();
        return {stage, kit::json::readOwn("sheet", items)};
    }
    static std::string label(const Sheet& sheet, std::string_view name) { return sheet.find<kit::Label>(name)->text(); }
};

TEST_F(SheetTest, ShowsWordsWhereTheFileNamesThem) {
    Sheet sheet = lay(R"([
        {"name": "who", "label": "$who"}, {"name": "fixed", "label": "10 灵珠"}, {"name": "known", "label": "eno_resource"},
        {"name": "new", "label": "!", "if": "$isNew"}, {"name": "old", "label": "-", "unless": "$isNew"}])");
    sheet.fill({{"who", "eno_resource"}, {"isNew", true}});
    EXPECT_EQ(label(sheet, "who"), "eno_resource") << "a player may be called like a message";
    EXPECT_EQ(label(sheet, "fixed"), "10 灵珠");
    EXPECT_NE(label(sheet, "known"), "eno_resource");
    EXPECT_TRUE(sheet.find<kit::Label>("new")->visible);
    EXPECT_FALSE(sheet.find<kit::Label>("old")->visible);

    sheet.change({{"isNew", false}});
    EXPECT_EQ(label(sheet, "who"), "eno_resource");
    EXPECT_FALSE(sheet.find<kit::Label>("new")->visible);
    sheet.fill({});
    EXPECT_EQ(label(sheet, "who"), "") << "a row that is used again must not keep the words of the last entry";
}

TEST_F(SheetTest, RepeatsAGroupForEachRowAndTellsWhichWasTapped) {
    Sheet sheet = lay(R"([{"name": "gift", "group": [
        {"quad": "#000000", "w": 50, "h": 50}, {"name": "take", "button": "$n", "x": 60, "w": 40, "h": 40}],
        "for": "$gifts", "dx": 200, "dy": 100, "columns": 2}])");
    sheet.on("gift", [&](int row) { heard.push_back("gift " + std::to_string(row)); });
    sheet.on("take", [&](int row) { heard.push_back("take " + std::to_string(row)); });
    const auto gifts = [](int count) {
        Value::List rows;
        for (int i = 0; i < count; ++i) rows.push_back({{"n", i}});
        return Value{{"gifts", rows}};
    };
    sheet.fill(gifts(3));
    tap(25, 125);  // the third stands in the second line
    tap(280, 20);
    EXPECT_THAT(heard, ElementsAre("gift 2", "take 1", "gift 1"));

    sheet.fill(gifts(1));
    EXPECT_EQ(sheet.find("gift")->count(), 1U);
}

TEST_F(SheetTest, TellsOfWhatThePlayerChangesNotOfWhatCodeFillsIn) {
    Sheet sheet = lay(
        R"([{"name": "page", "tabs": ["甲", "乙"], "selected": "$page", "style": "tab", "tabWidth": 100, "tabHeight": 50}])");
    sheet.on("page", [&](int page) { heard.push_back(std::to_string(page)); });
    sheet.fill({{"page", 1}});
    EXPECT_THAT(heard, ElementsAre());
    tap(20, 20);
    EXPECT_THAT(heard, ElementsAre("0"));
}

TEST_F(SheetTest, ATapMayEndTheSheet) {
    auto sheet = std::make_unique<Sheet>(lay(R"([{"name": "back", "button": "返回", "w": 100, "h": 50}])"));
    sheet->on("back", [&, last = std::string("closed")] {
        sheet.reset();
        heard.push_back(last);
    });
    tap(20, 20);
    tap(20, 20);
    EXPECT_THAT(heard, ElementsAre("closed"));
}

TEST_F(SheetTest, AGroundAndWhatKeepsToAnEdgeFillAWideScene) {
    for (const auto& [width, margin] : {std::pair(800, 0.F), std::pair(960, 0.F), std::pair(1138, 89.F)}) {
        Global::fitScreen(width, 640);
        const Sheet sheet = lay(R"([{"name": "ground", "ground": ""}, {"name": "middle", "quad": 0, "x": 16},
            {"name": "left", "quad": 0, "x": 16, "edge": "left"}, {"name": "right", "quad": 0, "x": 16, "edge": "right"}])");
        const kit::Rect ground = sheet.find<kit::Image>("ground")->boundsIn(stage);
        EXPECT_EQ(ground.x, -margin) << width;
        EXPECT_EQ(ground.width, 960 + 2 * margin) << width;
        EXPECT_EQ(sheet.find<kit::Quad>("middle")->x, 16) << width;
        EXPECT_EQ(sheet.find<kit::Quad>("left")->x, 16 - margin) << width;
        EXPECT_EQ(sheet.find<kit::Quad>("right")->x, 16 + margin) << width;
    }
    Global::fitScreen(960, 640);
}

TEST_F(SheetTest, NamesWhatIsMissing) {
    const Sheet sheet = lay(R"([{"name": "back", "button": "返回"}])");
    EXPECT_THROW(sheet.find("bakc"), std::logic_error);
    EXPECT_THROW(sheet.find<kit::Label>("back"), std::logic_error);
    EXPECT_THROW(lay(R"([{"lable": "返回"}])"), std::runtime_error);
    EXPECT_THROW(lay(R"([{"grid": "item", "dots": [3, 0]}])"), std::runtime_error);  // which one is it?
}

TEST(Proof, NamesWhatAPlayerWouldMiss) {
    const auto proofread = [](std::string_view item) {
        proofreadSheet({{"items", Value::list({kit::json::readOwn("item", item)})}});
    };
    EXPECT_NO_THROW(proofread(R"({"label": "$who", "x": 10, "w": "$w", "if": "$isOpen"})"));
    for (const char* item : {R"({"label": "10", "x": "middle"})", R"({"label": "10", "if": "isOpen"})",
                             R"({"label": "10", "colr": "name"})", R"({"label": "$who"})"})
        EXPECT_THROW(proofread(item), std::runtime_error) << item;
}

TEST_F(SheetTest, RowsOfAListShowTheirEntriesAndWhichIsChosen) {
    Sheet sheet = lay(R"([{"name": "letters", "w": 300, "h": 200, "dy": 50, "list": [
        {"quad": "#000000", "w": 300, "h": 50}, {"label": "$title"}, {"label": "open", "if": "$chosen"}]}])");
    const auto letters = sheet.list<std::string>("letters", [](const std::string& title) {
        return Value{{"title", title}};
    });
    letters->setItems({"a", "b", "c"});
    const auto shown = [&](int row) {
        std::string text;
        for (const auto& child : letters->row(row)->children())
            if (const auto* label = dynamic_cast<kit::Label*>(child.get()); label && label->visible)
                text += label->text();
        return text;
    };
    EXPECT_EQ(shown(1), "b");
    tap(20, 75);
    EXPECT_EQ(shown(1), "bopen");
    EXPECT_EQ(shown(0), "a");
}

TEST_F(SheetTest, AFingerDoesNotTapWhatHasTakenThePlaceOfAnother) {
    Sheet sheet = lay(R"([{"name": "goods", "columns": 2, "rows": 1, "dx": 100, "dy": 50, "flips": false,
        "grid": [{"quad": "#000000", "w": 100, "h": 50}]}])");
    const auto goods = sheet.grid<std::string>("goods", [](const std::string&) { return Value(); });
    goods->onTap([&](const std::string& one) { heard.push_back(one); });
    const auto renewUnderFinger = [&](const std::vector<std::string>& now) {
        stage.touch(0, kit::TouchPhase::Began, {20, 20});
        goods->setItems(now);
        stage.touch(0, kit::TouchPhase::Ended, {20, 20});
        clock.pass(400);
    };
    goods->setItems({"sword", "bow"});
    renewUnderFinger({"sword", "axe"});
    renewUnderFinger({"bow", "axe"});
    EXPECT_THAT(heard, ElementsAre("sword"));
}

TEST_F(SheetTest, NeitherDoesItInAGroupWhoseCellsSayWhatTheyMean) {
    Sheet sheet = lay(R"([{"name": "worn", "for": "$worn", "means": "$id", "dx": 100, "group": [
        {"quad": "#000000", "w": 100, "h": 50}, {"label": "$plus"}]}])");
    sheet.on("worn", [&](int) { heard.push_back(sheet.words()["worn"][0]["plus"].text()); });
    const auto wear = [&](int id, const char* plus) {
        sheet.fill({{"worn", Value::list({{{"id", id}, {"plus", plus}}})}});
    };
    wear(1, "+1");
    clock.pass(400);
    for (const auto& [id, plus] : {std::pair(1, "+2"), std::pair(0, "")}) {
        stage.touch(0, kit::TouchPhase::Began, {20, 20});
        wear(id, plus);
        stage.touch(0, kit::TouchPhase::Ended, {20, 20});
        clock.pass(400);
    }
    EXPECT_THAT(heard, ElementsAre("+2"));
}

}  // namespace
}  // namespace game
