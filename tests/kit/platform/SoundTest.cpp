#include <SDL.h>
#include <gtest/gtest.h>
#include <sys/stat.h>
#include <unistd.h>

#include <algorithm>
#include <cmath>
#include <cstring>
#include <filesystem>
#include <fstream>
#include <limits>
#include <numbers>
#include <thread>
#include <vector>

#include "kit/base/Scheduler.h"
#include "kit/platform/Files.h"
#include "kit/platform/Sound.h"

namespace kit {
namespace {

constexpr int RATE = 44100, WAVE = 128;  // samples; the mixer starts sounds at whole waves, so they add up
constexpr float HEIGHT = 0.5F;

void awaitDevice(Sound& sound) {
    while (!sound.isOpen()) {
        std::this_thread::yield();
        sound.advance();
    }
}

struct OpenSound : Sound {
    OpenSound() { awaitDevice(*this); }
};

// Everything that the speaker would get, written down some twenty times as fast as it would sound.
class SoundTest : public testing::Test {
protected:
    SoundTest() {
        std::filesystem::create_directories(folder_);
        setenv("SDL_AUDIODRIVER", "disk", 1);
        setenv("SDL_DISKAUDIOFILE", heard_.c_str(), 1);
        setenv("SDL_DISKAUDIODELAY", "1", 1);
    }

    ~SoundTest() override {
        setenv("SDL_AUDIODRIVER", "dummy", 1);
        std::filesystem::remove_all(folder_);
    }

    std::string tone(int waves) const {
        std::vector<int16_t> samples(static_cast<size_t>(waves) * WAVE);
        for (size_t i = 0; i < samples.size(); ++i)
            samples[i] = static_cast<int16_t>(32767 * HEIGHT * std::sin(2 * std::numbers::pi * i / WAVE));
        const uint32_t size = samples.size() * 2, whole = size + 36, header = 16, kind = 0x00010001, rate = RATE,
                       bytes = RATE * 2, shape = 0x00100002;
        std::string file;
        const auto add = [&file](const void* from, size_t length) {
            file.append(static_cast<const char*>(from), length);
        };
        file += "RIFF", add(&whole, 4), file += "WAVEfmt ", add(&header, 4), add(&kind, 4), add(&rate, 4);
        add(&bytes, 4), add(&shape, 4), file += "data", add(&size, 4), add(samples.data(), size);
        std::string path = folder_ + std::to_string(waves) + ".wav";
        EXPECT_TRUE(writeFile(path, file));
        return path;
    }

    size_t written() const { return std::filesystem::file_size(heard_) / 8 * 8; }

    // However busy the machine is, they begin together, and soon after the place that it gives.
    size_t play(Sound& sound, const std::vector<std::string>& effects) const {
        constexpr SDL_AudioDeviceID SPEAKER = 2;
        SDL_LockAudioDevice(SPEAKER);
        const size_t begin = written();
        for (const std::string& effect : effects) sound.playEffect(effect);
        SDL_UnlockAudioDevice(SPEAKER);
        return begin;
    }

    // The left ear, from now on, or from a place that was written before.
    std::vector<float> listen(double seconds) const { return listen(seconds, written()); }
    std::vector<float> listen(double seconds, size_t begin) const {
        const size_t length = static_cast<size_t>(seconds * RATE) * 8;
        while (written() < begin + length) std::this_thread::yield();
        const std::string bytes = readFile(heard_)->substr(begin, length);
        std::vector<float> ear(bytes.size() / 8);
        for (size_t i = 0; i < ear.size(); ++i) std::memcpy(&ear[i], &bytes[i * 8], 4);
        return ear;
    }

    ManualClock clock_;
    Scheduler scheduler_{clock_};
    const std::string folder_ = testing::TempDir() + "sound" + std::to_string(getpid()) + "/";
    const std::string heard_ = folder_ + "heard";
};

TEST_F(SoundTest, ASongRunsIntoItsBeginningWithoutAGap) {
    OpenSound sound;
    sound.playSong(tone(100), true);
    listen(0.2);
    const std::vector<float> ear = listen(1.5);  // five times round
    const float steepest = HEIGHT * 2 * std::numbers::pi_v<float> / WAVE;
    for (size_t i = 1; i < ear.size(); ++i) ASSERT_LT(std::abs(ear[i] - ear[i - 1]), steepest * 1.1F) << i;
    EXPECT_NEAR(*std::max_element(ear.begin(), ear.end()), HEIGHT, 0.01);
    for (size_t i = WAVE; i < ear.size(); ++i) ASSERT_NEAR(ear[i], ear[i - WAVE], 0.01) << i;
}

float loudestOf(const std::vector<float>& ear) {
    return *std::max_element(ear.begin(), ear.end());
}

TEST_F(SoundTest, ManyBlowsAtOnceAreNotCutOff) {
    OpenSound sound;
    std::vector<std::string> blows;
    for (int i = 0; i < 6; ++i) blows.push_back(tone(4000 + i));
    const std::vector<float> ear = listen(15, play(sound, blows));  // all of it
    const auto atTheTop = std::count_if(ear.begin(), ear.end(), [](float at) { return std::abs(at) > 0.96F; });
    EXPECT_GT(loudestOf(ear), 0.9F);
    EXPECT_LT(atTheTop, ear.size() / 5);  // a wave cut off at a third of its height lies there most of the time
}

TEST_F(SoundTest, WhatIsAskedForTwiceInAMomentSoundsOnce) {
    OpenSound sound;
    const std::string blow = tone(4000);  // eleven seconds
    EXPECT_NEAR(loudestOf(listen(15, play(sound, {blow, blow}))), HEIGHT, 0.01);
    clock_.pass(6000);
    EXPECT_NEAR(loudestOf(listen(15, play(sound, {blow}))), HEIGHT, 0.01);
}

TEST_F(SoundTest, HalfTheVolumeIsTenDecibelsLess) {
    OpenSound sound;
    sound.setSongVolume(0.5F);
    sound.playSong(tone(100), true);
    listen(0.1);
    EXPECT_NEAR(loudestOf(listen(0.5)), HEIGHT * 0.316, 0.01);
}

TEST_F(SoundTest, ASongGoesOnWhereItWasLeft) {
    OpenSound sound;
    ASSERT_TRUE(sound.playSong(tone(4000), true, 5));
    EXPECT_GE(sound.songSecond(), 5);
    EXPECT_FALSE(sound.playSong(folder_ + "nobody.wav", true));
}

TEST_F(SoundTest, ASongThatTurnsOutToBeDamagedHasEnded) {
    const std::string damaged = folder_ + "damaged.wav";
    ASSERT_TRUE(writeFile(damaged, "RIFF"));
    Sound sound;
    bool hasEnded = false;
    sound.onSongEnd([&] { hasEnded = true; });
    EXPECT_TRUE(sound.playSong(damaged, true));
    awaitDevice(sound);
    EXPECT_TRUE(hasEnded);
    EXPECT_FALSE(sound.playSong(damaged, true));
}

TEST_F(SoundTest, IsHeardWhenADeviceComes) {
    setenv("SDL_AUDIODRIVER", "none", 1);
    Sound sound;
    EXPECT_TRUE(sound.playSong(tone(100), true));
    setenv("SDL_AUDIODRIVER", "disk", 1);
    awaitDevice(sound);
    listen(0.1);
    EXPECT_NEAR(loudestOf(listen(0.2)), HEIGHT, 0.01);
}

TEST_F(SoundTest, GoesOnWhenTheSoundServerIsBack) {
    OpenSound sound;
    sound.playSong(tone(100), true);
    listen(0.1);
    SDL_Event gone{};
    gone.type = SDL_AUDIODEVICEREMOVED;
    gone.adevice.which = 2;
    SDL_PushEvent(&gone);
    sound.advance();
    std::filesystem::remove(heard_);
    awaitDevice(sound);
    listen(0.6);  // it comes back softly
    const std::vector<float> ear = listen(0.2);
    EXPECT_NEAR(*std::max_element(ear.begin(), ear.end()), HEIGHT, 0.01);
}

// Who opens a pipe waits until somebody reads, as for a sound server that hangs.
TEST_F(SoundTest, NobodyWaitsForAServerThatDoesNotAnswer) {
    ASSERT_EQ(mkfifo(heard_.c_str(), 0600), 0);
    std::thread server;
    {
        Sound sound;
        EXPECT_TRUE(sound.playSong(tone(100), true));
        for (int frame = 0; frame < 200; ++frame) sound.advance();
        EXPECT_FALSE(sound.isOpen());
        server = std::thread([this] { std::ifstream(heard_).ignore(std::numeric_limits<std::streamsize>::max()); });
        awaitDevice(sound);
    }
    server.join();
}

TEST_F(SoundTest, AVolumeOfNothingIsSilent) {
    OpenSound sound;
    sound.setSongVolume(0);
    sound.setEffectVolume(0);
    sound.playSong(tone(100), true);
    sound.playEffect(tone(20000));
    const std::vector<float> ear = listen(0.5);
    EXPECT_EQ(std::count(ear.begin(), ear.end(), 0.F), ear.size());
}

}  // namespace
}  // namespace kit
