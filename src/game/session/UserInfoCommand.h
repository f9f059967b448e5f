#pragma once

#include "game/core/AppFacade.h"

namespace game {

// The login on the game's connection, and what the server tells of ingots, VIP levels and gift codes.
class UserInfoCommand : public Command {
public:
    static constexpr std::string_view USERINFO_COMMAND = "USERINFO_COMMAND";

    UserInfoCommand();
};

// What the player has paid so far, on which his VIP level stands.
class ChargeCommand : public Command {
public:
    static constexpr std::string_view CHARGE_COMMAND = "CHARGE_COMMAND";

    ChargeCommand();
};

}  // namespace game
