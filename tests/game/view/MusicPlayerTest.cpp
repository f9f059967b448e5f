#include "game/view/MusicPlayer.h"

#include <gtest/gtest.h>

#include "kit/base/Scheduler.h"

namespace game {
namespace {

TEST(MusicPlayer, PlaysAsSoonAsItsVolumeRisesFromNothing) {
    kit::ManualClock clock;
    kit::Scheduler scheduler{clock};
    MusicPlayer::setConfig(0, 0);
    MusicPlayer::init("login");
    MusicPlayer::playBGM("town");
    EXPECT_EQ(MusicPlayer::song(), "");
    MusicPlayer::setBgmVol(0.4);
    EXPECT_EQ(MusicPlayer::song(), "town");
    MusicPlayer::stopBGM(true);
}

}  // namespace
}  // namespace game
