#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace game {

// The scene's music, and the sounds of everything that happens. All by name: "town", "fight0", "btn", "skill806".
namespace MusicPlayer {

void setConfig(double bgmVol, double effectVol);  // 0: off
void init(std::string_view song = {});

// Another song fades the old one out. A scene's goes on where it was left. A battle names several: each end draws the
// next. `force`: from its beginning, and nothing but another forced one may take its place.
void playBGM(std::string_view song, std::vector<std::string> songs = {}, bool force = false);
void leaveBattle();  // for a scene without a song of its own: what was heard before the battle comes back
void stopBGM(bool stopForce = false, bool playNext = false);
void enableBGM(bool enable);  // on again: from the beginning of the last song
void enableEffect(bool enable);

void playEffect(std::string_view name);
void stopEffect();

std::string song();  // that plays; empty: none

void setBgmVol(double v);  // above 0 it switches the music on
void setEffectVol(double v);
void setVol(double v);

}  // namespace MusicPlayer
}  // namespace game
