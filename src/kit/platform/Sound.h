#pragma once

#include <functional>
#include <memory>
#include <string>

namespace kit {

// One song at a time, streamed from its file, and any number of short effects above it, kept once loaded. A machine
// without sound plays nothing and says nothing, until it has some. Nobody waits for a sound server that is slow to
// answer: the song begins when it does. Volumes go from 0 to 1.
class Sound {
public:
    Sound();
    ~Sound();

    bool playSong(const std::string& file, bool loop, double second = 0);  // false: there is no such song
    double songSecond() const;                                             // how far it is
    void stopSong();
    void setSongVolume(float volume);
    void onSongEnd(std::function<void()> ended) { ended_ = std::move(ended); }  // not when stopped or replaced

    bool playEffect(const std::string& file);  // once, however many ask for it in a moment. False: there is none
    void setEffectVolume(float volume);
    void stopEffects();

    bool isOpen() const;  // what is played now can be heard
    void advance();       // once a frame: reports the end of a song, and opens the sound when there is some again

    static inline std::function<void(const std::string& file)> written;  // hears of each effect that begins

private:
    struct Impl;
    std::unique_ptr<Impl> impl_;
    std::function<void()> ended_;
};

}  // namespace kit
