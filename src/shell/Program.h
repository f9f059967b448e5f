#pragma once

#include <functional>
#include <memory>

#include "kit/display/Display.h"

namespace shell {

// Begins to play in a display. What it gives is kept until the display closes.
using Enter = std::function<std::shared_ptr<void>(kit::Display&)>;

// Opens the game's window and runs it until the player leaves. The result is for main() to return.
int play(const Enter& enter);

}  // namespace shell
