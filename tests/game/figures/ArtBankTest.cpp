/*
 * Checks how ArtBank turns packed action data into frame counts, strikes and pivots. setActData()
 * hands over bytes under a name, start() reads them, and actData() then gives the result or null.
 * The bank is static and keeps what it has read, so the tests use different names.
 */
#include <gmock/gmock.h>

#include "game/figures/ArtBank.h"
#include "kit/base/Amf3.h"
#include "kit/base/Scheduler.h"
#include "kit/base/Zlib.h"

namespace game {
namespace {

using kit::Value;
using testing::ElementsAre;
using testing::IsEmpty;

// One action as the file stores it, a plain list in which the position gives the meaning. Later
// checks find the 5 as the pivot's y, and 40 and 90 as the gun's place.
Value action(Value::List milliseconds, int lands = 0) {
    return Value::list({0, 3, 5, 0, 0, 0, std::move(milliseconds), 40, 90, lands});
}

// From standing to the shot; the first strike is a single picture.
std::string figure(const Value::List& milliseconds) {
    std::string bytes;
    for (int i = 0; i < 8; ++i) bytes += kit::amf3::write(action(i == 2 ? Value::List{0} : milliseconds, /*lands=*/2));
    return kit::packed(bytes);
}

// The same durations give different counts for different actions: 34 ms is 2 frames under "2_0_"
// but 1 under "5_0_", while 0 stays 0.
TEST(ArtBank, CountsHowLongAFigureShowsEachPictureAndWhenItsBlowsLand) {
    ArtBank::setActData(figure({100, 34, 0, 200}), "gen_7");
    ArtBank::start();
    const FigureActions* general = ArtBank::actData("gen_7");
    ASSERT_TRUE(general);
    const auto gaps = [general](std::string_view key) { return general->actions.find(key)->second.gaps; };
    EXPECT_THAT(gaps("2_0_"), ElementsAre(3, 2, 0, 6));
    EXPECT_THAT(gaps("5_0_"), ElementsAre(3, 1, 0, 5));
    EXPECT_THAT(gaps("7_0_"), ElementsAre(4, 2, 0, 8));

    const auto& [attacks, hurtFrames] = general->framesData;
    EXPECT_EQ(hurtFrames, 15);
    ASSERT_EQ(attacks[0].size(), 2) << "one picture is no strike";
    ASSERT_EQ(attacks[1].size(), 1);
    EXPECT_EQ(attacks[1][0].frames, 9);
    EXPECT_EQ(attacks[1][0].takeEffect, 5) << "after the first two pictures";
    // The file says 40; the sign is turned on reading.
    EXPECT_EQ(attacks[1][0].gunX, -40);
    EXPECT_EQ(attacks[1][0].gunY, 90);
}

TEST(ArtBank, ReadsAFigureOnceAndNothingOutOfADamagedFile) {
    kit::ManualClock clock;
    kit::Scheduler scheduler{clock};  // by whose clock the fault is logged
    ArtBank::setActData(figure({100, 100}), "sol_3");
    ArtBank::start();
    // The name is already read, so these slower pictures must be ignored; the gaps below stay at
    // 3.
    ArtBank::setActData(figure({500, 500}), "sol_3");
    ArtBank::setActData("no stream", "sol_4");
    // Unpacks well but holds one action where a figure has eight, so it must be refused as a
    // whole.
    ArtBank::setActData(kit::packed(kit::amf3::write(action({100}))), "sol_5");
    ArtBank::start();
    EXPECT_THAT(ArtBank::actData("sol_3")->actions.find("2_0_")->second.gaps, ElementsAre(3, 3));
    EXPECT_FALSE(ArtBank::actData("sol_4"));
    EXPECT_FALSE(ArtBank::actData("sol_5")) << "most of its actions are missing";
    EXPECT_THAT(ArtBank::pivotUncompress("no stream"), IsEmpty());
    EXPECT_EQ(ArtBank::pivotUncompress(figure({100})).at("3_0_").y, 5);
}

}  // namespace
}  // namespace game
