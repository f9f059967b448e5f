#pragma once

#include <optional>

#include "kit/platform/Window.h"

union SDL_Event;

namespace kit {

// Translates what SDL tells of a window. Places are as the desktop measures them.
std::optional<WindowEvent> readEvent(const SDL_Event& event);

}  // namespace kit
