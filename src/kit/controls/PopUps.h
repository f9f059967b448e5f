#pragma once

#include "kit/controls/Control.h"

namespace kit {

class Stage;

// Things in front of everything else.
namespace PopUps {

struct Options {
    bool modal = true;  // nothing behind it can be touched
    bool centred = true;
    std::function<void()> onTapOutside = {};
};

void show(Stage& stage, std::shared_ptr<Control> popUp, Options options = {});
void close(Control& popUp);  // with what covers the stage behind it

// What lies between a modal pop-up and the rest; the theme sets it.
inline Skin backdrop = Skin::colour(BLACK, 0.5f);

}  // namespace PopUps
}  // namespace kit
