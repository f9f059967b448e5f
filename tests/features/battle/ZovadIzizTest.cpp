#include <gtest/gtest.h>

#include "features/battle/ZovadIziz.h"
#include "game/battle_scene/BattleOverlay.h"
#include "game/battle_scene/BattlePackage.h"
#include "game/core/Global.h"
#include "game/core/Notifications.h"

namespace game {
namespace {

using namespace std::chrono_literals;

// Leaves the battle out of its own step.
struct Deserter : BattleOverlay {
    static inline int leavesAt = 0, steps = 0, frames = 0;
    static inline bool hasEnded = false;
    static inline std::weak_ptr<BattleOverlay> current;

    using BattleOverlay::update;
    void update(BattleContext& battle) override {
        frames = battle.units().frameCount;
        if (++steps == leavesAt) sendNotification(notify::TANK_LEAVE);
    }
    void destroy() override {
        hasEnded = true;
        BattleOverlay::destroy();
    }

protected:
    void construct() override {}
};

struct ZovadIzizTest : testing::Test, BattlePackage {
    const ZovadIzizData setup = arenaBattle(1, 1);

    void SetUp() override {
        std::vector<std::string> figures = {"sol_1", "gen_" + std::to_string(setup.sideBGen.Type)};
        std::vector<int> skills;
        for (const BattleSkill& skill : setup.sideBGen.skillArr) skills.push_back(skill.type);
        for (const AssistVo& general : setup.sideAAssist) {
            figures.push_back("gen_" + std::to_string(general.Type));
            for (const BattleSkill& skill : general.skillArr) skills.push_back(skill.type);
        }
        add(Battleground::filesOf({setup.scene, figures, skills}), {"map", "front", "2_0_1", "4_0_1"});
        writeAtlas(CCpath(AssetsConstant::UI), {"shadow"});
        load({CCpath(AssetsConstant::UI)});
        BattleOverlay::make = [] {
            const auto made = std::make_shared<Deserter>();
            Deserter::current = made, Deserter::steps = Deserter::frames = 0;
            return made;
        };
    }
    void TearDown() override {
        BattleOverlay::make = {};
        stage.removeAll();
        pass(20);
        CCAssets::instance().clean(true);
    }
    void fight(int steps) {
        startBattle(setup);
        for (int i = 0; i < 2000 && Deserter::steps < steps; ++i) pass(20), std::this_thread::sleep_for(2ms);
        ASSERT_EQ(Deserter::steps, steps);
    }
};

TEST_F(ZovadIzizTest, ABattleLeftInItsOwnStepIsGoneAndTheNextOneBeginsAnew) {
    stage.add<ZovadIziz>()->constructWithAssets();
    Deserter::leavesAt = 40;
    fight(40);
    EXPECT_FALSE(Global::in_halvex);
    pass(1000);
    EXPECT_EQ(Deserter::steps, 40) << "nobody fights on";
    EXPECT_TRUE(Deserter::hasEnded) << "it can give back what it had hidden";
    EXPECT_TRUE(Deserter::current.expired());

    Deserter::leavesAt = 0;
    Deserter::steps = 0;
    fight(3);
    EXPECT_TRUE(Global::in_halvex);
    EXPECT_LE(Deserter::frames, 3);
}

}  // namespace
}  // namespace game
