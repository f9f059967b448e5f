#include "kit/platform/Sound.h"

#include <SDL.h>
#include <SDL_mixer.h>

#include <algorithm>
#include <atomic>
#include <cmath>
#include <map>
#include <span>
#include <utility>

namespace kit {
namespace {

constexpr int VOICES = 24;                        // effects at the same time
constexpr int ALIKE = 2;                          // … of one kind: more are only louder
constexpr int RATE = 44100;                       // samples a second
constexpr int BUFFER = 1024;                      // samples: 23 ms from a tap to its sound
constexpr float LOUDEST = 0.97F;                  // of what a speaker can give
constexpr float RECOVERY = 1.F / (2 * RATE / 4);  // in a quarter of a second, both ears counted

constexpr int FRAMES_BETWEEN_TRIES = 60;  // to open the sound again

std::atomic<bool> songEnded = false, deviceLost = false;  // set on the mixer's thread

int listenForLoss(void*, SDL_Event* event) {
    const bool isOurs = event->type == SDL_AUDIODEVICEREMOVED && !event->adevice.iscapture && event->adevice.which > 0;
    if (isOurs) deviceLost = true;
    return 0;
}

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
    struct Song {
        std::string file = {};  // none: silence
        bool loop = false;
        double second = 0;  // from which it is heard
    };

    bool isOpen = false, isLost = false;
    int frames = 0;  // since it was lost
    float gain = 1, songVolume = 1, effectVolume = 1;
    Song song;
    Mix_Music* playing = nullptr;
    std::map<std::string, Mix_Chunk*> effects;

    void open() {
        if (SDL_InitSubSystem(SDL_INIT_AUDIO) != 0) return;
        isOpen = Mix_OpenAudio(RATE, AUDIO_F32SYS, 2, BUFFER) == 0;
        if (!isOpen) return SDL_QuitSubSystem(SDL_INIT_AUDIO);
        Mix_AllocateChannels(VOICES);
        Mix_SetPostMix(stepBack, &gain);
        Mix_VolumeMusic(mixerVolume(songVolume));
        Mix_Volume(-1, mixerVolume(effectVolume));
    }

    void close() {
        if (!std::exchange(isOpen, false)) return;
        freeSong();
        Mix_HaltChannel(-1);
        for (auto& [file, chunk] : effects) Mix_FreeChunk(chunk);
        effects.clear();
        Mix_CloseAudio();
        SDL_QuitSubSystem(SDL_INIT_AUDIO);
    }

    void play() {
        playing = isOpen && !song.file.empty() ? Mix_LoadMUS(song.file.c_str()) : nullptr;
        if (!playing) return;
        Mix_HookMusicFinished([] { songEnded = true; });
        Mix_FadeInMusicPos(playing, song.loop ? -1 : 0, 0, song.second);
    }

    void freeSong() {
        Mix_HookMusicFinished(nullptr);
        Mix_HaltMusic();
        if (playing) Mix_FreeMusic(playing);
        playing = nullptr;
        songEnded = false;
    }

    // The sound server has gone. When it is back, the song goes on where it was.
    void lose() {
        song.second = playing ? std::max(Mix_GetMusicPosition(playing), 0.0) : 0;
        close();
        isLost = true, frames = 0;
    }

    void tryAgain() {
        if (!isLost || ++frames % FRAMES_BETWEEN_TRIES != 0) return;
        open();
        isLost = !isOpen;
        play();
    }
};

Sound::Sound() : impl_(std::make_unique<Impl>()) {
    impl_->open();
    SDL_AddEventWatch(listenForLoss, nullptr);
}

Sound::~Sound() {
    SDL_DelEventWatch(listenForLoss, nullptr);
    impl_->close();
}

void Sound::playSong(const std::string& file, bool loop) {
    stopSong();
    impl_->song = {.file = file, .loop = loop};
    impl_->play();
}

void Sound::stopSong() {
    if (impl_->isOpen) impl_->freeSong();
    impl_->song = {};
}

void Sound::setSongVolume(float volume) {
    impl_->songVolume = volume;
    if (impl_->isOpen) Mix_VolumeMusic(mixerVolume(volume));
}

void Sound::playEffect(const std::string& file) {
    if (!impl_->isOpen) return;
    const auto [found, isNew] = impl_->effects.try_emplace(file, nullptr);
    if (isNew) found->second = Mix_LoadWAV(file.c_str());
    Mix_Chunk* chunk = found->second;
    int alike = 0;
    for (int voice = 0; voice < VOICES; ++voice) alike += Mix_Playing(voice) && Mix_GetChunk(voice) == chunk;
    if (chunk && alike < ALIKE) Mix_PlayChannel(-1, chunk, 0);
}

void Sound::setEffectVolume(float volume) {
    impl_->effectVolume = volume;
    if (impl_->isOpen) Mix_Volume(-1, mixerVolume(volume));
}

void Sound::stopEffects() {
    if (impl_->isOpen) Mix_HaltChannel(-1);
}

void Sound::advance() {
    if (deviceLost.exchange(false)) impl_->lose();
    impl_->tryAgain();
    if (!songEnded.exchange(false)) return;
    impl_->song = {};
    if (ended_) ended_();
}

}  // namespace kit
