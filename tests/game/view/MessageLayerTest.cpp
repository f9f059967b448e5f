#include <gtest/gtest.h>

#include "game/net/Comm.h"
#include "game/view/MessageLayer.h"
#include "kit/display/Stage.h"

namespace game {
namespace {

TEST(MessageLayer, TheLastPictureStaysUntilTheNextOneIsWholeButOnlyForAMoment) {
    constexpr int MOMENT = 200;  // ms
    kit::ManualClock clock;
    kit::Scheduler scheduler{clock};
    kit::Stage stage{960, 640};
    const auto layer = stage.add<MessageLayer>();
    layer->keepPicture();
    EXPECT_TRUE(stage.keepsPicture);
    scheduler.advance();
    EXPECT_FALSE(stage.keepsPicture) << "nothing is missing";

    server().ask(NET_COMM_MAIL_INFO);
    layer->keepPicture();
    scheduler.advance();
    EXPECT_TRUE(stage.keepsPicture) << "its list is still to come";
    clock.pass(MOMENT);
    scheduler.advance();
    EXPECT_FALSE(stage.keepsPicture);
    server().forget();
}

}  // namespace
}  // namespace game
