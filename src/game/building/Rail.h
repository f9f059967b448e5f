#pragma once

namespace kit {
class Sprite;
}

// The strip of lacquer at the foot of a building. People and panels stand behind it, as puppets do; what costs and what
// leads on stands on it.
namespace game::Rail {

inline constexpr float TOP = 504, PRICES = 509, BUTTONS = 556, BUTTON_HEIGHT = 75;

void add(kit::Sprite& frame);

}  // namespace game::Rail
