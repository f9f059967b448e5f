#pragma once

#include "kit/controls/Button.h"

namespace launcher {

// A button of the launcher's alert.
class AlertButton : public kit::Button {
public:
    static constexpr float WIDTH = 150, HEIGHT = 60;

    explicit AlertButton(const std::string& label);
};

}  // namespace launcher
