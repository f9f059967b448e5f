#include "kit/platform/Sound.h"

#include <SDL.h>
#include <SDL_mixer.h>

#include <algorithm>
#include <atomic>
#include <chrono>
#include <cmath>
#include <filesystem>
#include <future>
#include <map>
#include <span>
#include <thread>
#include <utility>
#include <vector>

#include "kit/base/Scheduler.h"

namespace kit {
namespace {

constexpr int VOICES = 24;                        // effects at the same time
constexpr int RATE = 44100;                       // samples a second
constexpr int BUFFER = 1024;                      // samples: 23 ms from a tap to its sound
constexpr float LOUDEST = 0.97F;                  // of what a speaker can give
constexpr float RECOVERY = 1.F / (2 * RATE / 4);  // in a quarter of a second, both ears counted

constexpr int FRAMES_BETWEEN_TRIES = 60;  // to open the sound again
constexpr int COMES_BACK_IN = 500;        // ms, when a song goes on in its middle

// A song steps back while something is heard above it that lasts longer than a click.
constexpr float UNDER_EFFECTS = 0.55F, STEP_BACK = 0.15F, STEP_FORTH = 0.02F;  // of its height; in a frame
constexpr int CLICK = 400;                                                     // ms

std::atomic<bool> songEnded = false, deviceLost = false;  // set on the mixer's thread

int listenForLoss(void*, SDL_Event* event) {
    const bool isOurs = event->type == SDL_AUDIODEVICEREMOVED && !event->adevice.iscapture && event->adevice.which > 0;
    if (isOurs) deviceLost = true;
    return 0;
}

// Half the volume is half as loud to the ear: ten decibels less.
int mixerVolume(float volume, float part = 1) {
    constexpr float EAR = 1.66F;
    return static_cast<int>(std::ceil(std::pow(std::clamp(volume, 0.F, 1.F), EAR) * part * MIX_MAX_VOLUME));
}

int lengthOf(const Mix_Chunk& chunk) {  // in ms
    constexpr int BYTES = 2 * sizeof(float);
    return static_cast<int>(std::int64_t{chunk.alen} * 1000 / (RATE * BYTES));
}

struct Mix {  // on the mixer's thread
    float gain = 1;
    std::vector<float> effects;  // added up
};

// SDL 3, also where it plays SDL 2, cuts each sum off at what a speaker can give. So it is handed silence, and they are
// added here.
void addEffect(int channel, void* bytes, int length, void* kept) {
    std::vector<float>& effects = static_cast<Mix*>(kept)->effects;
    const std::span samples(static_cast<float*>(bytes), length / sizeof(float));
    const float volume = static_cast<float>(Mix_Volume(channel, -1)) / MIX_MAX_VOLUME;
    effects.resize(std::max(effects.size(), samples.size()));
    for (std::size_t i = 0; i < samples.size(); ++i) effects[i] += std::exchange(samples[i], 0.F) * volume;
}

// Ten blows at once are more than a speaker can give: all step back together for a moment, and nothing crackles.
void stepBack(void* kept, Uint8* bytes, int length) {
    auto& [gain, effects] = *static_cast<Mix*>(kept);
    const std::span samples(reinterpret_cast<float*>(bytes), length / sizeof(float));
    effects.resize(samples.size());
    for (std::size_t i = 0; i < samples.size(); ++i) {
        const float sample = samples[i] + std::exchange(effects[i], 0.F);
        gain = std::min({gain + RECOVERY, 1.F, LOUDEST / std::max(std::abs(sample), LOUDEST)});
        samples[i] = sample * gain;
    }
}

bool openDevice() {
    if (SDL_InitSubSystem(SDL_INIT_AUDIO) != 0) return false;
    const bool isThere = SDL_GetNumAudioDevices(0) != 0;  // asked first: opening none writes to the terminal
    if (isThere && Mix_OpenAudio(RATE, AUDIO_F32SYS, 2, BUFFER) == 0) return true;
    SDL_QuitSubSystem(SDL_INIT_AUDIO);
    return false;
}

bool closeDevice() {
    Mix_CloseAudio();
    SDL_QuitSubSystem(SDL_INIT_AUDIO);
    return false;
}

}  // namespace

struct Sound::Impl {
    struct Song {
        std::string file = {};  // none: silence
        bool loop = false;
        double second = 0;  // from which it is heard
    };
    struct Effect {
        Mix_Chunk* chunk = nullptr;  // none: there is no such file
        std::int64_t next = 0;       // when it may begin anew
    };

    bool isOpen = false;
    std::future<bool> answer;  // of the sound's server, while it is asked: whether the device is open
    int frames = 0;            // since it was closed
    Mix mix;
    float songVolume = 1, effectVolume = 1;
    float songHeight = 1;         // of its volume, under the effects
    std::int64_t effectsEnd = 0;  // of those that are more than a click
    Song song;
    Mix_Music* playing = nullptr;
    std::map<std::string, Effect> effects;

    // The server may take its time, or never answer. So the game goes on meanwhile, and leaves it behind at the end.
    void ask(bool (*server)()) {
        std::packaged_task<bool()> question([server] {
            const bool isOpen = server();
            SDL_TLSCleanup();  // what SDL keeps for each thread
            return isOpen;
        });
        answer = question.get_future();
        std::thread(std::move(question)).detach();
    }

    void hearAnswer(std::chrono::seconds patience = {}) {
        if (!answer.valid() || answer.wait_for(patience) != std::future_status::ready) return;
        frames = 0;
        isOpen = answer.get();
        if (!isOpen) return;
        Mix_AllocateChannels(VOICES);
        Mix_SetPostMix(stepBack, &mix);
        hearSong();
        Mix_Volume(-1, mixerVolume(effectVolume));
        play();
        songEnded = !playing && !song.file.empty();  // its file is damaged; somebody may know another
    }

    void hearSong() const {
        if (isOpen) Mix_VolumeMusic(mixerVolume(songVolume, songHeight));
    }

    void close() {
        if (!std::exchange(isOpen, false)) return;
        freeSong();
        Mix_HaltChannel(-1);
        for (auto& [file, effect] : effects) Mix_FreeChunk(effect.chunk);
        effects.clear();
        Mix_SetPostMix(nullptr, nullptr);
        ask(closeDevice);
    }

    void play() {
        playing = isOpen && !song.file.empty() ? Mix_LoadMUS(song.file.c_str()) : nullptr;
        if (!playing) return;
        Mix_HookMusicFinished([] { songEnded = true; });
        Mix_FadeInMusicPos(playing, song.loop ? -1 : 0, song.second > 0 ? COMES_BACK_IN : 0, song.second);
    }

    double second() const { return playing ? std::max(Mix_GetMusicPosition(playing), 0.0) : song.second; }

    void freeSong() {
        Mix_HookMusicFinished(nullptr);
        Mix_HaltMusic();
        if (playing) Mix_FreeMusic(playing);
        playing = nullptr;
        songEnded = false;
    }

    // The device or its server has gone, or was never there. When one comes, the song goes on where it was.
    void lose() {
        song.second = second();
        close();
    }

    void tryAgain() {
        if (!isOpen && !answer.valid() && ++frames >= FRAMES_BETWEEN_TRIES) ask(openDevice);
    }

    void stepUnderEffects() {
        const bool isUnder = Scheduler::current().clock().ticks() < effectsEnd;
        const float height =
            isUnder ? std::max(songHeight - STEP_BACK, UNDER_EFFECTS) : std::min(songHeight + STEP_FORTH, 1.F);
        if (std::exchange(songHeight, height) != height) hearSong();
    }
};

Sound::Sound() : impl_(std::make_unique<Impl>()) {
    impl_->ask(openDevice);
    SDL_AddEventWatch(listenForLoss, nullptr);
}

Sound::~Sound() {
    constexpr std::chrono::seconds PATIENCE(1);
    SDL_DelEventWatch(listenForLoss, nullptr);
    impl_->hearAnswer(PATIENCE);
    impl_->close();
    impl_->hearAnswer(PATIENCE);
}

bool Sound::isOpen() const {
    return impl_->isOpen;
}

bool Sound::playSong(const std::string& file, bool loop, double second) {
    stopSong();
    impl_->song = {.file = file, .loop = loop, .second = second};
    impl_->play();
    const bool isThere = impl_->isOpen ? impl_->playing != nullptr : std::filesystem::exists(file);
    if (!isThere) impl_->song = {};
    return isThere;
}

double Sound::songSecond() const {
    return impl_->second();
}

void Sound::stopSong() {
    if (impl_->isOpen) impl_->freeSong();
    impl_->song = {};
}

void Sound::setSongVolume(float volume) {
    impl_->songVolume = volume;
    impl_->hearSong();
}

// It begins anew when the last one of its kind is half over: two at once are only louder, and sixty blows a wall.
bool Sound::playEffect(const std::string& file) {
    if (!impl_->isOpen) return true;
    const auto [found, isNew] = impl_->effects.try_emplace(file);
    Impl::Effect& effect = found->second;
    if (isNew) effect.chunk = Mix_LoadWAV(file.c_str());
    const std::int64_t now = Scheduler::current().clock().ticks();
    if (!effect.chunk || now < effect.next) return effect.chunk;
    const int channel = Mix_PlayChannel(-1, effect.chunk, 0);
    if (channel >= 0) Mix_RegisterEffect(channel, addEffect, nullptr, &impl_->mix);
    const int length = lengthOf(*effect.chunk);
    effect.next = now + length / 2;
    if (length > CLICK) impl_->effectsEnd = std::max(impl_->effectsEnd, now + length);
    if (written) written(file);
    return true;
}

void Sound::setEffectVolume(float volume) {
    impl_->effectVolume = volume;
    if (impl_->isOpen) Mix_Volume(-1, mixerVolume(volume));
}

void Sound::stopEffects() {
    if (impl_->isOpen) Mix_HaltChannel(-1);
}

void Sound::advance() {
    impl_->hearAnswer();
    if (deviceLost.exchange(false)) impl_->lose();
    impl_->tryAgain();
    impl_->stepUnderEffects();
    if (!songEnded.exchange(false)) return;
    impl_->song = {};
    if (ended_) ended_();
}

}  // namespace kit
