#include <gmock/gmock.h>

#include <thread>

#include "game/assets/CCAssets.h"
#include "game/assets/Package.h"
#include "game/battle/Arena.h"
#include "game/battle_hud/AssistButtons.h"
#include "game/battle_hud/BattleHud.h"
#include "game/battle_hud/GuideLayer.h"
#include "game/battle_hud/TurnStatusBar.h"
#include "kit/controls/Finger.h"

namespace game {
namespace {

using testing::ElementsAre;

struct BattleHudTest : testing::Test, Finger {
    Package package;

    void SetUp() override {
        std::vector<std::string> pictures = {"head1",   "hp1",        "hp2",     "hpback1",         "hpless1",
                                             "less_HP", "arrow_nor",  "addhp",   "effect_rotation", "bighit",
                                             "Hits",    "bighitmask", "skillup", "arrowEffect_1",   "skilleffect_1",
                                             "nameBg",  "tipsBg",     "hand_1",  "menusTip",        "1"};
        for (int skill = 805; skill <= 881; ++skill) pictures.push_back(std::to_string(skill));
        const std::string atlas = CCpath(AssetsConstant::STATUSBAR);
        package.writeAtlas(atlas, pictures);
        bool isLoaded = false;
        CCAssets::instance().loadAsset(atlas, [&] { isLoaded = true; });
        while (!isLoaded) pass(20), std::this_thread::yield();
    }
    void TearDown() override { CCAssets::instance().clean(true); }
};

TEST_F(BattleHudTest, AReadyButtonCastsAndOneThatRecoversLetsTheTapThrough) {
    BattleContext battle(arenaBattle(20, 3));
    const auto hud = stage.add<BattleHud>();
    const auto step = [&] { battle.step(), hud->update(battle); };
    const auto tapFirst = [&] { tap(762, 580); };
    step();
    const EntitySoldier* enemy = nullptr;
    while (!enemy) {  // somebody stands behind the button
        step();
        for (const EntitySoldier& unit : battle.units().fighters)
            if (unit.side == 1 && unit.HP > 0 && std::abs(unit.posX - battle.field().MAPX - 762) < 20 &&
                unit.posY > 500)
                enemy = &unit;
    }
    ASSERT_FALSE(battle.bar().vecAssBtn[0].isOk);
    stage.touch(1, kit::TouchPhase::Began, {100, 620});  // his other hand rests on the field
    tapFirst();
    EXPECT_EQ(battle.arrow().left, BattleGlobal::ARROWNUM_TOUCH - 1) << "an arrow flies";

    while (!battle.bar().vecAssBtn[0].isOk) step();
    const int arrows = battle.arrow().left;
    tapFirst();
    EXPECT_TRUE(battle.field().isSendSkill);
    EXPECT_EQ(battle.arrow().left, arrows);
}

TEST_F(BattleHudTest, TheRimTurnsRedAtALossThatLeavesLittle) {
    BattleContext battle(arenaBattle(20, 3));
    const auto hud = stage.add<BattleHud>();
    EntityTankTwo& lead = battle.units().lead();
    lead.HpMax = 1000;
    const auto rimAt = [&](int hp) {
        battle.step();
        lead.HP = hp;
        hud->update(battle);
        const kit::DisplayObject* bar = hud->children()[1].get();
        return dynamic_cast<const kit::Sprite*>(bar)->find("less_HP")->opacity;
    };
    rimAt(400);
    EXPECT_FLOAT_EQ(rimAt(400), 0);
    EXPECT_FLOAT_EQ(rimAt(300), 0.95F);
    EXPECT_FLOAT_EQ(rimAt(370), 0.9F) << "a healing doesn't flash";
    EXPECT_FLOAT_EQ(rimAt(360), 0.85F);
    EXPECT_FLOAT_EQ(rimAt(280), 0.95F);
    for (int i = 0; i < 19; ++i) rimAt(280);
    EXPECT_FLOAT_EQ(rimAt(280), 0);
}

TEST_F(BattleHudTest, SkillButtonsFillTheRowAndMoveUpWhenOneIsGone) {
    const auto xs = [](int count, int width) {
        std::vector<int> all;
        for (const kit::Point at : AssistButtons::places(count, width).at)
            all.push_back(static_cast<int>(at.x) * (at.y == 580 ? 1 : -1));
        return all;
    };
    EXPECT_THAT(xs(9, 960), ElementsAre(762, 644, 526, 408, 290, 172, 54, -54, -172));
    EXPECT_THAT(xs(9, 1136), ElementsAre(934, 812, 690, 568, 446, 324, 202, 80, -80));

    const auto moved = [&](bool lives) {
        ZovadIzizData setup = arenaBattle(20, 3);
        setup.sideAAssist.resize(3);
        for (AssistVo& general : setup.sideAAssist) general.skillArr.resize(1), general.Hp = 1'000'000;
        BattleContext battle(setup);
        const auto buttons = stage.add<AssistButtons>(battle);
        while (lives && !battle.assistSkill(0)) battle.step();
        if (!lives) battle.units().lead().cutHitBlood(1'000'000);
        buttons->update();
        pass(1000);
        return std::vector{buttons->assist(0)->x, buttons->assist(1)->x};
    };
    EXPECT_THAT(moved(true), ElementsAre(762, 644)) << "his last skill is cast";
    EXPECT_THAT(moved(false), ElementsAre(759, 641)) << "he fell";
}

TEST_F(BattleHudTest, TheGeneralWhoLeadsNextIsLitAndCanBeCalledWhereSomebodyHearsIt) {
    int calls = 0;
    const TurnStatusBar::Army army{
        .isMyGenJoin = true, .skills = {{806, 1}}, .generals = std::vector(6, TurnStatusBar::Reserve{1, "甲"})};
    const auto bar = stage.add<TurnStatusBar>(army, TurnStatusBar::Hooks{.send = [&] { ++calls; }});
    const auto callAll = [&] {
        for (int x = 100; x < 500; x += 98) tap(static_cast<float>(x), 628);
        return std::exchange(calls, 0);
    };
    EXPECT_EQ(callAll(), 0) << "who leads next has no button yet";
    for (const int next : {0, 1, 1, 1, 1, 0}) {
        bar->changeSkill({}, {});
        pass(1000);
        EXPECT_EQ(callAll(), next);
    }
}

// Where the generals stand who wait, below zero who leads next.
std::vector<float> rowOf(const TurnStatusBar& bar) {
    std::vector<float> places;
    for (const auto& child : bar.children())
        if (const auto* button = dynamic_cast<const ArmyButton*>(child.get()))
            places.push_back(button->isOk() ? -button->x : button->x);
    return places;
}

TEST_F(BattleHudTest, WhoFallsBeforeItIsHisTurnLeavesTheRow) {
    const TurnStatusBar::Army army{.isMyGenJoin = true, .generals = {{1, "丙"}, {1, "乙"}, {1, "甲"}}};
    const auto bar = stage.add<TurnStatusBar>(army, TurnStatusBar::Hooks());
    EXPECT_THAT(rowOf(*bar), ElementsAre(100, 198, -296)) << "甲 leads next";
    bar->removeGeneral(1);
    pass(1000);
    EXPECT_THAT(rowOf(*bar), ElementsAre(100, -198)) << "乙 is gone";
    bar->removeGeneral(0);
    EXPECT_THAT(rowOf(*bar), ElementsAre(-100));
}

TEST_F(BattleHudTest, ThoseWhoStayCloseTheRowWhoeverFalls) {
    const struct {
        std::size_t generals;
        std::vector<std::size_t> fall;  // at once, by their turn
        std::vector<float> stay;
    } cases[] = {{4, {1, 1}, {100, -198}}, {5, {4}, {100, 198, 296}}};  // the fifth stood over the others
    for (const auto& [generals, fall, stay] : cases) {
        const TurnStatusBar::Army army{.isMyGenJoin = true,
                                       .generals = std::vector(generals, TurnStatusBar::Reserve{1, "甲"})};
        const auto bar = stage.add<TurnStatusBar>(army, TurnStatusBar::Hooks());
        for (const std::size_t turn : fall) bar->removeGeneral(turn);
        pass(1000);
        EXPECT_EQ(rowOf(*bar), stay);
    }
}

TEST_F(BattleHudTest, TheGuideNamesEachKindOfButtonForTenSeconds) {
    const auto guide = stage.add<GuideLayer>();
    const std::vector<std::pair<std::shared_ptr<kit::DisplayObject>, const char*>> buttons = {
        {stage.add<SkillIcon>(806, 1), "释放技能"},
        {stage.add<SkillIcon>(851, 1), "召唤神兽"},
        {stage.add<ArmyButton>(1, "甲"), "释放副将"},
        {stage.add<kit::Quad>(50.F, 50.F), "点击加血"}};
    for (const auto& [button, tip] : buttons) {
        guide->newGuid(button);
        const auto finger = std::dynamic_pointer_cast<kit::Sprite>(guide->children().back());
        const auto plate = std::dynamic_pointer_cast<kit::Sprite>(finger->children().front());
        EXPECT_EQ(std::dynamic_pointer_cast<kit::TextField>(plate->children().back())->text(), tip);
        pass(9900);
        EXPECT_TRUE(guide->visible);
        pass(200);
        EXPECT_FALSE(guide->visible);
    }
}

TEST_F(BattleHudTest, AButtonThatIsLockedOrTremblesDoesNotRecover) {
    SkillButton skill{.type = 806};
    for (bool SkillButton::*rests : {&SkillButton::isLocked, &SkillButton::isShapeing}) {
        skill.maskBegin();
        skill.*rests = true;
        EXPECT_FALSE(skill.maskAdd());
        skill.*rests = false;
        EXPECT_TRUE(skill.maskAdd());
    }
    const auto icon = stage.add<SkillIcon>(806, 1);
    icon->x = icon->y = 100;
    icon->shake(true);
    icon->setReady(true);
    for (int frame = 0; frame < 10; ++frame) icon->update();
    EXPECT_TRUE(icon->x == 100 && icon->y == 100 && !icon->isReady());
    icon->shake(false);
    icon->maskLock();
    icon->setReady(true);
    EXPECT_FALSE(icon->isReady());
    icon->setSkill(807, 1);
    icon->setReady(true);
    EXPECT_TRUE(icon->isReady());
}

}  // namespace
}  // namespace game
