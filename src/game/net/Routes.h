#pragma once

#include "kit/base/Value.h"

namespace game {

// Tells the command that hears the replies of this message. False: there is none.
bool passToCommand(int id, const kit::Value& reply);

}  // namespace game
