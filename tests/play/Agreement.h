#pragma once

#include "Player.h"

// Asks for everything that the player owns once more, as a login does. An error names what the client had counted
// otherwise than the server: each answer has to change both alike.
void expectAgreement(Player& player);
