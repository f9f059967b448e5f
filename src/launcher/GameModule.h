#pragma once

#include <memory>
#include <string>

#include "kit/display/Display.h"
#include "shell/ShellCacheObject.h"

namespace launcher {

// What the module offers: the game begins in the launcher's display, and lives as long as the result.
using GameEntry = std::shared_ptr<void>(kit::Display&, const shell::ShellCacheObject&);
using EnterGame = GameEntry*;

// The game that an update brought, if its owner has signed it, else the packaged one. Null: none can be read.
EnterGame loadGame(const std::string& folder, const shell::ShellCacheObject& state);

}  // namespace launcher
