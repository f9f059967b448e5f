/*
 * Checks that a battle's experience raises generals only as far as the pearls in stock reach. Two
 * generals of the same type and level get the same experience, and takeBattleGains() deals with
 * them in the order of the reply.
 */
#include "game/model/BattleGains.h"

#include <gmock/gmock.h>

#include "game/model/ConstantGlobal.h"
#include "game/model/Data_CommandRoom.h"
#include "game/model/PropDictMode.h"
#include "game/rules/Generals.h"

namespace game {
namespace {

constexpr int PEARL = ConstantGlobal::PROP_LINGZHU, TYPE = 2, LEVEL = 5;

// Who lacked one paid for it with ingots, though nobody had asked him.
TEST(BattleGains, GeneralsRiseByThemselvesWhilePearlsLast) {
    const auto general = [](int gid) { return Value{{"gid", gid}, {"type", TYPE}, {"level", LEVEL}}; };
    const auto gain = [](int gid) { return Value{{"gid", gid}, {"exp", 1'000'000}}; };
    Data_CommandRoom::updateGenerals(Value::list({general(7), general(8)}));
    // Above 0, or there would be nothing to run short of.
    const int need = levelNeed(GeneralArrModel::getGeneralById(7)->rule(), LEVEL).pearls;
    ASSERT_GT(need, 0);
    PropDictMode::clear();
    // One pearl too few for both. If a level took 3, the stock would be 5: the first general takes
    // 3, and the 2 left are not enough for the second.
    PropDictMode::propIncrease(PEARL, 2 * need - 1);
    const Value reply{{"genArr", Value::list({gain(7), gain(8)})}};
    const BattleGains gains = takeBattleGains(reply);
    EXPECT_THAT(gains.levelUpVec, testing::ElementsAre(GeneralArrModel::getGeneralById(7)));
    GeneralArrModel::clear();
    PropDictMode::clear();
}

}  // namespace
}  // namespace game
