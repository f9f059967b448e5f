#pragma once

#include <functional>
#include <memory>
#include <string>

namespace kit {

// One song at a time, streamed from its file, and any number of short effects above it, kept once loaded. A machine
// without sound plays nothing and says nothing. Volumes go from 0 to 1.
class Sound {
public:
    Sound();
    ~Sound();

    void playSong(const std::string& file, bool loop);
    void stopSong();
    void setSongVolume(float volume);
    void onSongEnd(std::function<void()> ended) { ended_ = std::move(ended); }  // not when stopped or replaced

    void playEffect(const std::string& file);
    void setEffectVolume(float volume);
    void stopEffects();

    void advance();  // once a frame: reports the end of a song, and opens the sound again when its server was away

private:
    struct Impl;
    std::unique_ptr<Impl> impl_;
    std::function<void()> ended_;
};

}  // namespace kit
