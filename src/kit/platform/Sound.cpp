#include "kit/platform/Sound.h"

#include <SDL.h>
#include <SDL_mixer.h>

#include <algorithm>
#include <atomic>
#include <cmath>
#include <map>
#include <span>

namespace kit {
namespace {

constexpr int VOICES = 24;                        // effects at the same time
constexpr int RATE = 44100;                       // samples a second
constexpr int BUFFER = 1024;                      // samples: 23 ms from a tap to its sound
constexpr float LOUDEST = 0.97F;                  // of what a speaker can give
constexpr float RECOVERY = 1.F / (2 * RATE / 4);  // in a quarter of a second, both ears counted

std::atomic<bool> songEnded = false;  // set on the mixer's thread

int mixerVolume(float volume) {
    return static_cast<int>(std::clamp(volume, 0.F, 1.F) * MIX_MAX_VOLUME);
}

// Ten blows at once are more than a speaker can give: all step back together for a moment, and nothing crackles.
void stepBack(void* kept, Uint8* bytes, int length) {
    float& gain = *static_cast<float*>(kept);
    for (float& sample : std::span(reinterpret_cast<float*>(bytes), length / sizeof(float))) {
        gain = std::min({gain + RECOVERY, 1.F, LOUDEST / std::max(std::abs(sample), LOUDEST)});
        sample *= gain;
    }
}

}  // namespace

struct Sound::Impl {
    bool open = false;
    float gain = 1;
    Mix_Music* song = nullptr;
    std::map<std::string, Mix_Chunk*> effects;

    void freeSong() {
        Mix_HookMusicFinished(nullptr);
        Mix_HaltMusic();
        if (song) Mix_FreeMusic(song);
        song = nullptr;
        songEnded = false;
    }
};

Sound::Sound() : impl_(std::make_unique<Impl>()) {
    if (SDL_InitSubSystem(SDL_INIT_AUDIO) != 0) return;
    impl_->open = Mix_OpenAudio(RATE, AUDIO_F32SYS, 2, BUFFER) == 0;
    if (!impl_->open) return;
    Mix_AllocateChannels(VOICES);
    Mix_SetPostMix(stepBack, &impl_->gain);
}

Sound::~Sound() {
    if (impl_->open) {
        impl_->freeSong();
        Mix_HaltChannel(-1);
        for (auto& [file, chunk] : impl_->effects) Mix_FreeChunk(chunk);
        Mix_CloseAudio();
    }
    SDL_QuitSubSystem(SDL_INIT_AUDIO);
}

void Sound::playSong(const std::string& file, bool loop) {
    if (!impl_->open) return;
    impl_->freeSong();
    impl_->song = Mix_LoadMUS(file.c_str());
    if (!impl_->song) return;
    Mix_HookMusicFinished([] { songEnded = true; });
    Mix_PlayMusic(impl_->song, loop ? -1 : 0);
}

void Sound::stopSong() {
    if (impl_->open) impl_->freeSong();
}

void Sound::pauseSong(bool paused) {
    if (impl_->open) paused ? Mix_PauseMusic() : Mix_ResumeMusic();
}

void Sound::setSongVolume(float volume) {
    if (impl_->open) Mix_VolumeMusic(mixerVolume(volume));
}

void Sound::playEffect(const std::string& file) {
    if (!impl_->open) return;
    const auto [found, isNew] = impl_->effects.try_emplace(file, nullptr);
    if (isNew) found->second = Mix_LoadWAV(file.c_str());
    if (found->second) Mix_PlayChannel(-1, found->second, 0);
}

void Sound::setEffectVolume(float volume) {
    if (impl_->open) Mix_Volume(-1, mixerVolume(volume));
}

void Sound::stopEffects() {
    if (impl_->open) Mix_HaltChannel(-1);
}

void Sound::advance() {
    if (songEnded.exchange(false) && ended_) ended_();
}

}  // namespace kit
