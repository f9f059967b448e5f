#pragma once

#include "kit/display/Sprite.h"

// Pages of everything that a screen can be made of, dressed by the game's theme.
struct ControlsPage {
    const char* name;
    float width, height;
    void (*build)(kit::Sprite& page);
};

extern const ControlsPage CONTROLS_PAGES[4];
