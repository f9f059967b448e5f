#pragma once

#include "Player.h"

// The tour's stages, in the order in which a new player meets them.
void showControls(Player& player);
void enterGame(Player& player);  // from the title screen into the palace
void showFrame(Player& player);  // dialogs, toasts, questions, speeches
void showPalace(Player& player);
void showRiddles(Player& player);
void showCity(Player& player);
void showShrine(Player& player);
void showUniversity(Player& player);
void showTutorial(Player& player);
