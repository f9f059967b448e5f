#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "game/battle/ZovadIzizDataModel.h"
#include "game/core/OwnStorage.h"
#include "game/model/GeneralArrModel.h"
#include "game/model/SkillDictModel.h"
#include "game/model/UserInfoModel.h"
#include "kit/base/Scheduler.h"

namespace game {
namespace {

using kit::Value;

Value skill(int type, int level) {
    return Value{{"skill_type", type}, {"skill_level", level}};
}

class Setup : public testing::Test {
protected:
    Setup() {
        auto general = std::make_shared<GeneralData>();
        general->nId = 7;
        general->nType = 2;  // he fights hand to hand
        general->nForce = 100;
        general->nLv = 3;
        general->arrSkill = {1, 2, 3, 0};
        SkillDictModel::addSkill(1, 805, 3);
        SkillDictModel::addSkill(2, 800, 1);
        SkillDictModel::addSkill(3, 812, 1);
        GeneralArrModel::pushGeneral(general);
        UserInfoModel::generalFormation = {0, 0, 7, 0, 0, 0, 0, 0, 0};
    }
    ~Setup() override {
        GeneralArrModel::clear();
        SkillDictModel::clear();
        UserInfoModel::generalFormation = std::vector<int>(UserInfoModel::PLACES);
        UserInfoModel::setLevelMode(0);
    }

    kit::ManualClock clock;
    kit::Scheduler scheduler{clock};
    OwnStorage storage;

    static Value start(int level) {
        const Value soldiers = {{"defend", 5}, {"force", 60}, {"power", 300}, {"speed", 2}};
        return Value{{"kind", level},
                     {"gtype", level},
                     {"leve", level},
                     {"force", 1000},
                     {"power", 5000},
                     {"arr", Value::list({soldiers, soldiers, soldiers})},
                     {"skillArr", Value::list({skill(805, 3), skill(812, 1)})}};
    }
};

TEST_F(Setup, AnEmptyPlaceIsNobodyAndTheSwipeNoSkill) {
    const auto setup = ZovadIzizDataModel::getHalvexData(start(4));
    ASSERT_TRUE(setup);
    ASSERT_EQ(setup->sideAAssist.size(), 1);
    const AssistVo& general = setup->sideAAssist[0];
    EXPECT_NEAR(general.Att, 260, 26);
    ASSERT_EQ(general.skillArr.size(), 2);
    EXPECT_EQ(general.skillArr[0].hurt, static_cast<int>(general.Att * 2.5));
    EXPECT_EQ(general.SkBigLv(), 3);
    EXPECT_EQ(setup->sideBSoldier[0].Num + setup->sideBSoldier[1].Num + setup->sideBSoldier[2].Num, 28);
}

TEST_F(Setup, TheEnemysSkillsLoseTheFractionOfTheirFactor) {
    const auto setup = ZovadIzizDataModel::getHalvexData(start(4));
    ASSERT_TRUE(setup);
    EXPECT_EQ(setup->sideBGen.skillArr[0].hurt, 2600);
    EXPECT_EQ(setup->sideBGen.skillArr[1].hurt, 2200);
}

TEST_F(Setup, HarderModesLetHimCastMoreOften) {
    const std::pair<int, int> RATES[] = {{45, 35}, {49, 38}, {58, 45}, {62, 49}};
    for (int mode = 0; mode < 4; ++mode) {
        UserInfoModel::setLevelMode(mode);
        const auto setup = ZovadIzizDataModel::getHalvexData(start(31));
        ASSERT_TRUE(setup);
        EXPECT_EQ(std::pair(setup->sideBGen.skillRate, setup->sideBGen.petRate), RATES[mode]);
    }
}

TEST_F(Setup, AnAnswerThatNamesWhatIsNotMakesNoBattle) {
    const std::pair<const char*, Value> WRONG[] = {
        {"kind", 73}, {"gtype", 9999}, {"arr", Value::list()}, {"skillArr", Value::list({skill(900, 1)})}};
    for (const auto& [field, value] : WRONG) {
        Value answer = start(4);
        answer.set(field, value);
        EXPECT_FALSE(ZovadIzizDataModel::getHalvexData(answer)) << field;
    }
    UserInfoModel::generalFormation = std::vector<int>(9);
    EXPECT_FALSE(ZovadIzizDataModel::getHalvexData(start(4)));
}

TEST_F(Setup, KnowsWhatLiesOnTheField) {
    EXPECT_EQ(ZovadIzizDataModel::getItemType(12), 120);
    EXPECT_EQ(ZovadIzizDataModel::getItemType(5003), 5003);
    EXPECT_EQ(ZovadIzizDataModel::getItemType(5550), 16);
    EXPECT_EQ(ZovadIzizDataModel::getItemType(23), 0);
}

}  // namespace
}  // namespace game
