#include <gtest/gtest.h>

#include "../assets/Package.h"
#include "game/view/MusicPlayer.h"
#include "kit/base/Scheduler.h"
#include "kit/platform/Files.h"

namespace game {
namespace {

// A packaged game with some songs.
class MusicPlayerTest : public testing::Test {
protected:
    MusicPlayerTest() {
        for (const auto& song : std::filesystem::directory_iterator("art/sound/finished")) {
            const std::string name = song.path().filename();
            package_.write("/assets/music/" + name.substr(0, name.find('.')) + ".mp3", *kit::readFile(song.path()));
        }
    }
    ~MusicPlayerTest() override { MusicPlayer::stopBGM(true); }

    void ask(std::string_view song, std::vector<std::string> songs = {}) {
        MusicPlayer::playBGM(song, std::move(songs));
        for (int frame = 0; frame < 60; ++frame) clock_.pass(20), scheduler_.advance();
    }

private:
    kit::ManualClock clock_;
    kit::Scheduler scheduler_{clock_};
    Package package_;
};

TEST_F(MusicPlayerTest, PlaysAsSoonAsItsVolumeRisesFromNothing) {
    MusicPlayer::setConfig(0, 0);
    MusicPlayer::init("login");
    ask("town");
    EXPECT_EQ(MusicPlayer::song(), "");
    MusicPlayer::setBgmVol(0.4);
    EXPECT_EQ(MusicPlayer::song(), "town");
}

TEST_F(MusicPlayerTest, AfterABattleTheScenesSongComesBack) {
    MusicPlayer::setConfig(0.4, 0.4);
    ask("map");
    ask("fight1", {"fight1", "fight2"});
    EXPECT_EQ(MusicPlayer::song(), "fight1");
    MusicPlayer::leaveBattle();
    EXPECT_EQ(MusicPlayer::song(), "map");
}

TEST_F(MusicPlayerTest, AnUnknownSongDoesNotPlay) {
    MusicPlayer::setConfig(0.4, 0.4);
    ask("nobody knows it");
    EXPECT_EQ(MusicPlayer::song(), "");
}

}  // namespace
}  // namespace game
