#include <gtest/gtest.h>

#include "game/core/Global.h"
#include "game/core/MenuType.h"
#include "game/core/Notifications.h"
#include "game/view/MenuCommand.h"
#include "game/view/SceneLayer.h"
#include "kit/display/Stage.h"

namespace game {
namespace {

struct Place : BaseUI, RestingScene {
    Place(char letter, std::string& seen) : letter(letter), seen(seen) {}
    void construct() override { seen += letter; }
    void destroy() override {
        if (constructed()) seen += static_cast<char>(std::tolower(letter));
        BaseUI::destroy();
    }
    void pause() override { seen += '('; }
    void resume() override { seen += ')'; }
    char letter;
    std::string& seen;
};

struct SceneLayerTest : testing::Test {
    kit::ManualClock clock;
    kit::Scheduler scheduler{clock};
    kit::Stage stage{960, 640};
    std::string seen;  // a letter when a scene is built, the small one when it ends; what rests is in brackets

    SceneRow row(std::string_view key, char letter, SceneRow::Left left, std::string_view waitsFor = {}) {
        return {.key = key,
                .make = [this, letter] { return std::make_shared<Place>(letter, seen); },
                .whenLeft = left,
                .waitsFor = waitsFor};
    }
    std::shared_ptr<SceneLayer> layer = stage.add<SceneLayer>();

    void SetUp() override {
        for (const SceneRow& scene :
             {row(MenuType::PALACE, 'P', SceneRow::Left::Ends), row(MenuType::TOWN, 'T', SceneRow::Left::Rests),
              row(MenuType::COMPETE, 'C', SceneRow::Left::IsForgotten, MenuType::TURN),
              row(MenuType::TURN, 'F', SceneRow::Left::Rests), row(MenuType::TANK, 'B', SceneRow::Left::Rests)})
            layer->enter(scene);
    }
    void TearDown() override {
        layer->destroy();
        stage.removeAll();
        AppFacade::getInstance().clear();
        Global::CURRENT_SCENE.clear();
        Global::inTeach = Global::zovadIzizDataReady = false;
    }
    void show(std::initializer_list<std::string_view> keys) {
        for (const std::string_view key : keys) layer->show(key);
    }
};

TEST_F(SceneLayerTest, EachSceneIsLeftInItsOwnWay) {
    layer->constructWithAssets();
    show({MenuType::TOWN, MenuType::PALACE, MenuType::TOWN});
    EXPECT_EQ(seen, "PpT(Pp)") << "the town stays built, the palace does not";
    seen.clear();
    show({MenuType::COMPETE, MenuType::TURN, MenuType::COMPETE});
    EXPECT_EQ(seen, "(C(F()") << "a tournament waits for the battles fought in it";
    show({MenuType::TOWN});
    EXPECT_EQ(seen, "(C(F()c)");
    seen.clear();
    show({MenuType::COMPETE, MenuType::TURN, MenuType::TOWN});
    EXPECT_EQ(seen, "(C()c()") << "unless they lead elsewhere";
}

TEST_F(SceneLayerTest, AResetEndsAlsoWhatRests) {
    layer->constructWithAssets();
    show({MenuType::TOWN, MenuType::PALACE});
    seen.clear();
    layer->destroy();
    EXPECT_EQ(seen.size(), 2) << seen;
    seen.clear();
    layer->constructWithAssets();
    show({MenuType::TOWN});
    EXPECT_EQ(seen, "PpT");
}

TEST_F(SceneLayerTest, WhoIsCalledToABattleBeforeThePalaceStandsSeesIt) {
    show({MenuType::PALACE, MenuType::TURN});
    layer->constructWithAssets();
    EXPECT_EQ(seen, "PpF");
}

TEST_F(SceneLayerTest, ARefusedWayBackFromABattleLeadsHome) {
    AppFacade& app = AppFacade::getInstance();
    app.registerMediator(std::make_shared<SceneMediator>(layer));
    app.registerCommand<ScenesCommand>(notify::SCENES_COMMAND);
    SceneRow night = row(MenuType::COUNTRY_WAR, 'W', SceneRow::Left::Ends);
    night.mayEnter = [] { return false; };
    layer->enter(night);
    for (const std::string_view from : {MenuType::TOWN, MenuType::TANK}) {
        sendNotification(notify::SCENES_COMMAND, from, "at once");
        sendNotification(notify::SCENES_COMMAND, MenuType::COUNTRY_WAR);
        EXPECT_EQ(Global::CURRENT_SCENE, from == MenuType::TANK ? MenuType::PALACE : from);
    }
}

TEST_F(SceneLayerTest, TheFirstBattleWaitsForWhatThePlayerOwns) {
    struct Battle : Mediator {
        explicit Battle(int& begun) : Mediator("battle") {
            on(SceneMediator::TEACH_BATTLE, [&begun](const Notification&) { ++begun; });
        }
    };
    int begun = 0;
    AppFacade::getInstance().registerMediator(std::make_shared<Battle>(begun));
    Global::inTeach = true;
    layer->constructWithAssets();
    for (int i = 0; i < 4; ++i) clock.pass(500), scheduler.advance();
    EXPECT_EQ(begun, 0);
    Global::zovadIzizDataReady = true;
    for (int i = 0; i < 4; ++i) clock.pass(500), scheduler.advance();
    EXPECT_EQ(begun, 1);
    EXPECT_EQ(seen, "") << "the palace comes after the battle";
}

}  // namespace
}  // namespace game
