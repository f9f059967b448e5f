#pragma once

#include <memory>
#include <string>

#include "kit/display/Display.h"
#include "shell/ShellCacheObject.h"

namespace launcher {

// What the module offers: the game begins in the launcher's display, and lives as long as the result.
using GameEntry = std::shared_ptr<void>(kit::Display&, const shell::ShellCacheObject&);
using EnterGame = GameEntry*;

// The game that an update brought, run from the very bytes that its owner has signed. Null: `whyNot` tells the reason.
EnterGame updatedGame(const std::string& folder, std::string& whyNot);

EnterGame packagedGame();  // null when it can't be read

}  // namespace launcher
