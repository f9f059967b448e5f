#pragma once

#include "kit/display/Sprite.h"

class Player;

// Pages of everything that a screen can be made of, dressed by the game's theme.
struct ControlsPage {
    const char* name;
    float width, height;
    void (*build)(kit::Sprite& page);
    void (*play)(Player& player) = nullptr;  // when it has been seen
};

extern const ControlsPage CONTROLS_PAGES[5];

// The last of them.
void sharedWidgets(kit::Sprite& page);
void seeNewLevel(Player& player);
