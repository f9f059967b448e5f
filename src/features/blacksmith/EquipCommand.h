#pragma once

#include "game/core/AppFacade.h"

namespace game {

// What the blacksmith has made.
class EquipCommand : public Command {
public:
    static constexpr std::string_view EQUIP_COMMAND = "equip_command";

    EquipCommand();
};

}  // namespace game
