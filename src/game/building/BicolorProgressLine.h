#pragma once

#include <string_view>

#include "kit/controls/Label.h"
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

    void dataInfo(double value, double max, double added = 0);  // from nothing; what is added stands in green
    void upValue(double value);                                 // from where it is, up to the maximum at most
    void VisibleNunLabel(bool visible) { number_->visible = visible; }

private:
    void fill(double fromNumber);
    void placeNumber(int number);

    double value_ = 0, max_ = 0;
    float full_;  // length
    std::shared_ptr<kit::Image> bar_;
    std::shared_ptr<kit::TextField> number_;
    std::shared_ptr<kit::Label> added_;  // null: nothing is
    kit::Tween filling_;
};

}  // namespace game
