#include "game/view/MusicPlayer.h"

#include <algorithm>
#include <map>
#include <utility>

#include "game/assets/AssetsConstant.h"
#include "game/assets/CCloader.h"
#include "game/assets/UIFactory.h"
#include "game/core/Global.h"
#include "kit/base/Scheduler.h"
#include "kit/display/Tween.h"
#include "kit/platform/Sound.h"

namespace game {
namespace {

constexpr double FADE_SECONDS = 0.5;
constexpr int MOST_DRAWS = 32;  // the battle's dice can fall the same way for ever

bool canBGM = true;
double songVolume = 0.9, effectVolume = 0.9;
double heard = 0.9;                    // the song's volume at this moment of a fade
std::string asked, before;             // the song asked for last, and the one before it
std::string nowPlaying;                // the song that plays; empty: none
std::string sceneSong;                 // the last one that wasn't a battle's
std::vector<std::string> choice;       // from which the next is drawn
std::map<std::string, double> leftAt;  // the second in which a scene's song goes on
bool forcibly = false;
kit::Scope fading;

kit::Sound& sound() {
    static kit::Sound& device = *[] {
        auto* made = new kit::Sound;  // sounds until the program ends
        static const kit::Scope wholeRun;
        kit::Scheduler::current().everyFrame(wholeRun, [made] { made->advance(); });
        return made;
    }();
    return device;
}

// A skill's file has only its number. True when one of its places holds what `play` can play.
bool find(std::string_view name, const CCloader::Serves& play) {
    if (name == "skill8001") name = "singleBomb";
    if (name == "skill8002") name = "doubleBome";
    if (name.starts_with("skill8")) name.remove_prefix(5);
    return !CCloader::onDisk("/assets/music/" + std::string(name) + ".mp3", play).empty();
}

std::string nextOf(const std::vector<std::string>& songs) {
    const int count = static_cast<int>(songs.size());
    for (int i = 0; i < MOST_DRAWS; ++i)
        if (const std::string& drawn = songs[Global::random(count)]; drawn != asked) return drawn;
    const auto other = std::ranges::find_if(songs, [](const std::string& song) { return song != asked; });
    return other == songs.end() ? asked : *other;
}

void hear(double volume) {
    heard = volume;
    sound().setSongVolume(static_cast<float>(volume));
}

void stopSong() {
    if (const auto left = leftAt.find(nowPlaying); left != leftAt.end()) left->second = sound().songSecond();
    nowPlaying.clear();
    sound().stopSong();
}

void start() {
    stopSong();
    if (!canBGM || asked.empty()) return;
    hear(songVolume);
    sound().onSongEnd([] {
        nowPlaying.clear();
        if (!choice.empty()) before = std::exchange(asked, nextOf(choice));  // else its file was damaged
        start();
    });
    const bool repeats = choice.empty();
    const double second = repeats ? leftAt[asked] : 0;
    const auto play = [&](const std::string& file) { return sound().playSong(file, repeats, second); };
    if (find(asked, play)) nowPlaying = asked;
}

}  // namespace

void MusicPlayer::setConfig(double bgmVol, double effectVol) {
    canBGM = bgmVol != 0;
    setBgmVol(bgmVol);
    setEffectVol(effectVol);
}

void MusicPlayer::init(std::string_view song) {
    UIFactory::click = [] { playEffect("btn"); };
    asked = sceneSong = song;
    if (!asked.empty()) start();
}

void MusicPlayer::playBGM(std::string_view song, std::vector<std::string> songs, bool force) {
    if (!force && song == asked && !nowPlaying.empty()) return;
    if (forcibly && !force) return;
    if (force) leftAt.erase(std::string(song));
    before = std::exchange(asked, std::string(song));
    choice = std::move(songs);
    if (choice.empty()) sceneSong = song;
    forcibly = force;
    fading.end();
    if (nowPlaying.empty()) return start();
    kit::animate(fading, heard, 0, hear, {.seconds = FADE_SECONDS, .onEnd = start});
}

void MusicPlayer::leaveBattle() {
    if (!choice.empty() && !sceneSong.empty()) playBGM(sceneSong);
}

void MusicPlayer::stopBGM(bool stopForce, bool playNext) {
    if (forcibly && !stopForce) return;
    forcibly = false;
    fading.end();
    stopSong();
    if (playNext) playBGM(before);
}

void MusicPlayer::enableBGM(bool enable) {
    canBGM = enable;
    if (!enable) return stopBGM(true);
    fading.end();
    leftAt.erase(asked);
    if (!asked.empty()) start();
}

void MusicPlayer::enableEffect(bool enable) {
    if (!enable) stopEffect();
}

void MusicPlayer::playEffect(std::string_view name) {
    if (effectVolume > 0) find(name, [](const std::string& file) { return sound().playEffect(file); });
}

void MusicPlayer::stopEffect() {
    sound().stopEffects();
}

std::string MusicPlayer::song() {
    return nowPlaying.empty() ? nowPlaying : asked;
}

void MusicPlayer::setBgmVol(double v) {
    songVolume = v;
    hear(v);
    if (v > 0 && !canBGM) enableBGM(true);
}

void MusicPlayer::setEffectVol(double v) {
    effectVolume = v;
    sound().setEffectVolume(static_cast<float>(v));
}

void MusicPlayer::setVol(double v) {
    setBgmVol(v);
    setEffectVol(v);
}

}  // namespace game
