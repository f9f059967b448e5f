#pragma once

#include "game/core/AppFacade.h"

namespace game {

// The server's answers about gems: drawn, and merged.
class GemShopCommand : public Command {
public:
    static constexpr std::string_view GemShop_COMMAND = "GemShop_COMMAND";

    GemShopCommand();
};

}  // namespace game
