#pragma once

#include <string_view>

#include "kit/display/Image.h"
#include "kit/display/Sprite.h"
#include "kit/display/TextField.h"
#include "kit/display/Tween.h"

namespace game {

// A bar that grows to a value's part of its maximum, with the number running at its end.
class BicolorProgressLine : public kit::Sprite {
public:
    BicolorProgressLine(kit::TexturePtr ground, kit::TexturePtr bar);

    std::string_view sign;  // before the number: "+" for a bonus

    void dataInfo(double value, double max);

private:
    void placeNumber(int number);

    float full_;  // length
    std::shared_ptr<kit::Image> bar_;
    std::shared_ptr<kit::TextField> number_;
    kit::Tween filling_;
};

}  // namespace game
