#pragma once

#include "game/core/AppFacade.h"

namespace game {

// The server's answers to what is done with things of the bag, and its word of things that came or went. The models
// follow whether the bag is open or not.
class PropCommand : public Command {
public:
    static constexpr std::string_view PROP_COMMAND = "PROP_COMMAND";

    PropCommand();

private:
    void onNET_COMM_USEDELAYPROP(const Value& reply);
    void onNET_COMM_USEBAGPROP(const Value& reply);
    void onNET_COMM_USEBOXPROP(const Value& reply);
    void onNET_COMM_APPRECIATEPROP(const Value& reply);
    void onNET_COMM_USEGOLDPROP(const Value& reply);
    void onNET_COMM_USE_FIRE_ROCKET(const Value& reply);
    void onNET_COMM_PROP_DISERT(const Value& reply);
    void onNET_COMM_EQUIPDISERT(const Value& reply);
    void onNET_COMM_HORSE_DISERT(const Value& reply);
    void onNET_COMM_PET_DISERT(const Value& reply);
    void onNET_COMM_STONE_DISERT(const Value& reply);
    void hearOfGains();
};

}  // namespace game
