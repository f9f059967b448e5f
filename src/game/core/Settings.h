#pragma once

#include "shell/ShellConfig.h"

namespace game {

using Settings = shell::ShellConfig;

}  // namespace game
