#include "game/view/MusicPlayer.h"

#include <algorithm>

#include "game/assets/AssetsConstant.h"
#include "game/assets/CCloader.h"
#include "game/core/Global.h"
#include "kit/base/Scheduler.h"
#include "kit/display/Tween.h"
#include "kit/platform/Sound.h"

namespace game {
namespace {

constexpr double FADE = 0.5;    // seconds
constexpr int MOST_DRAWS = 32;  // the battle's dice can fall the same way for ever
constexpr std::string_view NAMES[] = {
    "city",       "login",        "map",        "town",       "fight0",      "fight1",     "fight2",
    "fight3",     "btn",          "gold",       "addHp",      "win",         "lose",       "manDead",
    "womanDead",  "sword",        "bomb",       "bomb1",      "bomb2",       "bomb3",      "sword1",
    "sword2",     "sword3",       "skill8001",  "skill8002",  "skillBefore", "levelUp",    "bossBegin1",
    "bossBegin2", "icicles",      "lightning",  "miss",       "skill805_1",  "skill807_1", "skill808_1",
    "turnDirect", "turnIndirect", "turnFight1", "turnFight2", "turnFight3",  "turnWoman"};

bool canBGM = true;
double songVolume = 0.9, effectVolume = 0.9;
double heard = 0.9;               // the song's volume at this moment of a fade
std::string asked, before;        // the song asked for last, and the one before it
std::vector<std::string> choice;  // from which the next is drawn
bool playing = false, forcibly = false;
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

// man_1_1 to man_9_3, woman_1_1 to woman_4_3
bool isCry(std::string_view name) {
    const bool man = name.starts_with("man_"), woman = name.starts_with("woman_");
    if (!man && !woman) return false;
    const std::string_view number = name.substr(man ? 4 : 6);
    return number.size() == 3 && number[1] == '_' && number[0] >= '1' && number[0] <= (man ? '9' : '4') &&
           number[2] >= '1' && number[2] <= '3';
}

bool isSkill(std::string_view name) {
    return name.size() == 8 && name.starts_with("skill8") && name >= "skill806" && name <= "skill820";
}

std::string nextOf(const std::vector<std::string>& songs) {
    const int count = static_cast<int>(songs.size());
    for (int i = 0; i < MOST_DRAWS; ++i)
        if (const std::string& drawn = songs[Global::random(count)]; drawn != asked) return drawn;
    const auto other = std::find_if(songs.begin(), songs.end(), [](const std::string& song) { return song != asked; });
    return other == songs.end() ? asked : *other;
}

void hear(double volume) {
    heard = volume;
    sound().setSongVolume(static_cast<float>(volume));
}

void start() {
    playing = false;
    sound().stopSong();
    const std::string file = MusicPlayer::fileOf(asked);
    if (!canBGM || file.empty()) return;
    hear(songVolume);
    sound().onSongEnd([] {
        playing = false;
        before = std::exchange(asked, nextOf(choice));
        start();
    });
    sound().playSong(file, choice.empty());
    playing = true;
}

}  // namespace

std::string MusicPlayer::fileOf(std::string_view name) {
    const bool known =
        std::find(std::begin(NAMES), std::end(NAMES), name) != std::end(NAMES) || isCry(name) || isSkill(name);
    if (!known) return {};
    std::string file(name);
    if (name == "skill8001")
        file = "singleBomb";
    else if (name == "skill8002")
        file = "doubleBome";
    else if (name.starts_with("skill8"))
        file = name.substr(5);
    return CCloader::onDisk(CCpath("/assets/music/" + file + ".mp3", false));
}

void MusicPlayer::setConfig(double bgmVol, double effectVol) {
    canBGM = bgmVol != 0;
    setBgmVol(bgmVol);
    setEffectVol(effectVol);
}

void MusicPlayer::init(std::string_view song) {
    asked = song;
    if (!asked.empty()) start();
}

void MusicPlayer::playBGM(std::string_view song, std::vector<std::string> songs, bool force) {
    if (!force && song == asked && playing) return;
    if (forcibly && !force) return;
    before = std::exchange(asked, std::string(song));
    choice = std::move(songs);
    forcibly = force;
    fading.end();
    if (!playing) return start();
    kit::animate(fading, heard, 0, hear, {.seconds = FADE, .onEnd = start});
}

void MusicPlayer::stopBGM(bool stopForce, bool playNext) {
    if (forcibly && !stopForce) return;
    forcibly = false;
    fading.end();
    sound().stopSong();
    playing = false;
    if (playNext) playBGM(before);
}

void MusicPlayer::enableBGM(bool enable) {
    canBGM = enable;
    if (!enable) return stopBGM(true);
    fading.end();
    if (!asked.empty()) start();
}

void MusicPlayer::enableEffect(bool enable) {
    if (!enable) stopEffect();
}

void MusicPlayer::playEffect(std::string_view name) {
    if (const std::string file = fileOf(name); !file.empty() && effectVolume > 0) sound().playEffect(file);
}

void MusicPlayer::stopEffect() {
    sound().stopEffects();
}

std::string MusicPlayer::song() {
    return playing ? asked : std::string();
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
