#include "app/qarn.h"

// The game as a module: the launcher finds this by its name and gives its own display.
extern "C" std::shared_ptr<void> enterGame(kit::Display& display, const shell::ShellCacheObject& info) {
    return std::make_shared<game::qarn>(display, &info);
}
