#include <gmock/gmock.h>

#include "game/battle_scene/BattlePackage.h"
#include "game/battle_scene/Battleground.h"
#include "game/battle_scene/GameScene.h"
#include "game/battle_scene/HalvexAssetsData.h"

namespace game {
namespace {

struct BattlegroundTest : testing::Test, BattlePackage {
    void SetUp() override {
        const std::vector<std::string> files = Battleground::filesOf({.figures = {"sol_1", "sol_2"}});
        add(files, {"map", "front", "gold", "miss", "talk_bg", "first_1", "first_2", "first_3", "loading_fr", "2_0_1",
                    "2_0_2", "3_0_1", "3_0_2", "7_0_1", "8_0_1", "9_0_1", "9_0_2", "hurt1_1", "skill_1"});
        writeAtlas(CCpath(AssetsConstant::UI), {"shadow"});
        load(files), load({CCpath(AssetsConstant::UI)});
        FigurePictures::readActions({"sol_1", "sol_2"});
    }
    void TearDown() override { CCAssets::instance().clean(true); }

    static std::size_t parts(const kit::DisplayObject& object) {
        const auto* sprite = dynamic_cast<const kit::Sprite*>(&object);
        std::size_t sum = object.visible ? 1 : 0;
        for (std::size_t i = 0; sprite && i < sprite->count(); ++i) sum += parts(*sprite->children()[i]);
        return sum;
    }
};

TEST_F(BattlegroundTest, ShowsEachPictureForItsTimeAndAShotForTheBlowsOfAnArcher) {
    const FigurePictures archer("sol_2");
    const AtlasPtr atlas = CCAssets::instance().getAtlasCopy(CCpath("/assets/images/soldier/2/2"));
    const FigurePictures::Action& blow = archer.action(BattleGlobal::VIEW_STATUS_ATT2);
    EXPECT_EQ(blow.at(0), atlas->texture("9_0_1"));
    EXPECT_EQ(blow.at(2), atlas->texture("9_0_1"));
    EXPECT_EQ(blow.at(3), atlas->texture("9_0_2")) << "a blow is drawn quicker than its file says";
    EXPECT_EQ(blow.at(99), atlas->texture("9_0_2")) << "the last one stays";
    const FigurePictures::Action& walk = archer.action(BattleGlobal::VIEW_STATUS_WALK);
    EXPECT_EQ(walk.at(3), atlas->texture("3_0_2"));
    EXPECT_EQ(walk.at(6), atlas->texture("3_0_1")) << "he walks on";
}

TEST_F(BattlegroundTest, APetBringsTheFireIceOrLightningThatItLeaves) {
    const std::pair<int, int> PETS[] = {{853, 807}, {854, 808}, {852, 809}};
    for (const auto& [pet, skill] : PETS) {
        const std::vector<std::string> files = Battleground::filesOf({.skills = {pet}});
        for (const int one : {pet, skill})
            EXPECT_THAT(files, testing::Contains(CCpath(std::string(AssetsConstant::SKILL) + twice(one))));
    }
}

TEST_F(BattlegroundTest, ABattleTakesEachFileOnceAndGivesItsAtlasesBack) {
    const std::string atlas = CCpath("/assets/images/soldier/1/1"), unasked = CCpath("/assets/images/soldier/2/2");
    const std::string actions = CCpath("/assets/images/soldier/1/act.gifa", false);
    const auto isLoaded = [](const std::string& path) { return CCAssets::instance().getAtlasCopy(path) != nullptr; };
    HalvexAssetsData battle;
    battle.setAssetsDic(unasked);
    for (int i = 0; i < 3; ++i) EXPECT_NE(battle.getTexture(atlas, "2_0_1"), nullptr);
    EXPECT_FALSE(battle.getGifa(actions).empty());
    EXPECT_EQ(battle.getGifa(atlas), "") << "no animation file";
    CCAssets::instance().clean(true);
    EXPECT_TRUE(isLoaded(atlas));
    battle.destoryAssats();
    EXPECT_FALSE(battle.checkAssetsData(atlas));
    EXPECT_TRUE(battle.checkAssetsData(actions));
    CCAssets::instance().clean(true);
    EXPECT_FALSE(isLoaded(atlas) || isLoaded(unasked));
}

TEST_F(BattlegroundTest, AnUpdateBringsWhatAFigureCanDo) {
    const std::string actions = CCpath("/assets/images/soldier/1/act.gifa", false);
    Global::ASSETS_PATH = folder() + "/.local/share/qarn";
    AssetsConstant::assetsDic = {{actions, true}};
    const std::string updated = CCpath(actions, false);
    add({updated.substr(folder().size())}, {});
    load({updated});
    EXPECT_NE(HalvexAssetsData().getGifa(updated), "");
    Global::ASSETS_PATH.clear();
    AssetsConstant::assetsDic.clear();
}

TEST_F(BattlegroundTest, TheGroundHasNoGapWhereverTheViewStands) {
    const auto scene = stage.add<GameScene>(4, GameScene::BEHIND);
    for (double left = 0; left < 5040; left += 7.3) {
        scene->position(left);
        const kit::Rect ground = scene->boundsIn(stage);
        EXPECT_LE(ground.x, 0) << left;
        EXPECT_GE(ground.right(), stage.stageWidth()) << left;
    }
}

TEST_F(BattlegroundTest, NothingStaysOfWhatHasPassedAndOfThoseWhoLeft) {
    const auto ground = stage.add<Battleground>(4, /*isAlive=*/false);
    ground->pass(1);
    const std::size_t empty = parts(*ground);

    auto hero = ground->enter({.key = "sol_1", .hasRing = true, .name = "赵云"});
    hero->show({.x = 400, .y = 480, .life = 0.5});
    ground->effect({.id = BattleGlobal::EFFECT, .x = 400, .y = 400, .frames = 8, .follows = hero});
    for (const Battleground::Look look : {Battleground::PLAIN, Battleground::HEAL, Battleground::MISS})
        ground->number(look, 12, 400, 300);
    ground->talk(hero, "谁敢来战！", 500);
    ground->callOut(hero, "万箭齐发");
    ground->shot({.id = BattleGlobal::ATTACK2, .x = 300, .y = 400});
    ground->thing({.picture = "gold", .x = 300, .y = 500});
    ground->pass(1);
    EXPECT_GT(parts(*ground), empty + 10);

    hero.reset();
    for (int frame = 0; frame < 80; ++frame) ground->pass(1);
    EXPECT_EQ(parts(*ground), empty) << "also what he was saying";
}

}  // namespace
}  // namespace game
