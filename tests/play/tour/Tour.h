#pragma once

#include "Player.h"

// A screen of the tour. A new one is one file in this folder, named as the stage is: bag.cpp.
//
//     const Stage bag("bag", [](Player& player) {
//         player.tap("prop");
//         player.lookFor("使用");
//         player.picture("first-page");
//     });
//
// `./tour bag` plays it alone, `./tour` plays all; the pictures lie in build/pictures/bag. Each stage is a game of its
// own and begins in the palace, right after the player has made his role. What the game asks, server/answers answers;
// at the end both have to agree on what he owns.
struct Stage {
    enum class Begins { InPalace, WithTheGame };
    using Play = void (*)(Player& player);

    Stage(std::string_view name, Play play, Begins begins = Begins::InPalace);
    static const Stage& named(std::string_view name);

    std::string_view name;
    Play play;
    Begins begins;
};

// Another client, on a device of its own, who plays his stage at the same server.
class Friend {
public:
    static constexpr double ACTS_WITHIN = 120;  // seconds; the other game may still load

    explicit Friend(const std::string& stage);
    void call();             // he goes on
    static bool isCalled();  // as he asks himself
    void hasPlayedHisPart();

private:
    std::string device_;
    int process_ = 0;
};

void enterRoom(Player& player);  // of a new team, for the first stage of all

// Half a second of a lane battle: a skill if one is ready, or arrows on whoever comes. An error when it never ends.
void fight(Player& player, int deed);
