#pragma once

#include <string>

#include "kit/display/Image.h"

namespace shell {

// The picture while the game begins: as wide as the screen, and centred.
class Splash : public kit::Image {
public:
    Splash(const std::string& file, float screenWidth, float screenHeight);
};

}  // namespace shell
