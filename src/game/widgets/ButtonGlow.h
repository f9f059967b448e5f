#pragma once

namespace kit {
class Button;
}

namespace game {

// Lamps that run round a button, and stars before it: the player can afford this.
void setEffForButton(kit::Button& button);
void removeEffForButton(kit::Button& button);

}  // namespace game
