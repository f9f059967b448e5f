#pragma once

#include <cmath>

#include "kit/display/Image.h"
#include "kit/display/Sprite.h"

namespace game {

// The ground of a battle, and the strip of grass before it. Both repeat, and move with the view.
class GameScene : public kit::Sprite {
public:
    enum Part { BEHIND, BEFORE };  // the people

    GameScene(int scene, Part part);  // its atlas is loaded
    static std::vector<std::string> filesOf(int scene);

    void position(double left) { x = -std::fmod(left, length_); }

private:
    float length_ = 1;
};

}  // namespace game
