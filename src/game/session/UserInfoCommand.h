#pragma once

#include "game/core/AppFacade.h"

namespace game {

// The login on the game's connection, and what the server tells of ingots, VIP levels and gift codes.
class UserInfoCommand : public Command {
public:
    static constexpr std::string_view USERINFO_COMMAND = "USERINFO_COMMAND";

    UserInfoCommand();

private:
    void onNET_COMM_USERINFO(const Value& reply);
    void onNET_COMM_MONEY_NOTIFY(const Value& push);
    void onNET_COMM_ENCOURAGE_ACTIVE_CODE(const Value& reply);
};

// What the player has paid so far, on which his VIP level stands.
class ChargeCommand : public Command {
public:
    static constexpr std::string_view CHARGE_COMMAND = "CHARGE_COMMAND";

    ChargeCommand();
};

}  // namespace game
