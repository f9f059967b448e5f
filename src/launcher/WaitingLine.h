#pragma once

#include <functional>
#include <string>

#include "kit/display/Sprite.h"

namespace launcher {

// Tells what the launcher waits for, once that takes more than a second, and has a button for who will not wait.
class WaitingLine : public kit::Sprite {
public:
    WaitingLine(const std::string& text, const std::string& label, std::function<void()> wayOut);
};

}  // namespace launcher
