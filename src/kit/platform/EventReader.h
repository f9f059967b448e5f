#pragma once

#include <cstdint>
#include <optional>
#include <vector>

#include "kit/platform/WindowEvent.h"

struct SDL_TouchFingerEvent;
union SDL_Event;

namespace kit {

// Translates what SDL tells of a window. Places are as the desktop measures them.
class EventReader {
public:
    std::optional<WindowEvent> read(const SDL_Event& event);

private:
    WindowEvent touch(WindowEvent::Kind kind, const SDL_TouchFingerEvent& event);
    int number(std::int64_t finger);

    std::vector<std::int64_t> fingers_;  // that lie on the screen
};

}  // namespace kit
