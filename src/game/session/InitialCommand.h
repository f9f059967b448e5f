#pragma once

#include "game/core/AppFacade.h"

namespace game {

// What the player owns, as the server tells it at the start of the game, and again later.
class InitialCommand : public Command {
public:
    static constexpr std::string_view INTIAL_COMM = "INTIAL_COMM";

    InitialCommand();

private:
    void onNET_COMM_GENERAL_INFO(const Value& reply);
    void onNET_COMM_USER_BASE_INFO(const Value& reply);
    void onNET_COMM_HORSE_INFO(const Value& reply);
    void onNET_COMM_PET_INFO(const Value& reply);
    void onNET_COMM_PROP_INFO(const Value& reply);
    void onNET_COMM_STONE_INFO(const Value& reply);
    void onNET_COMM_EQUIP_INFO(const Value& reply);
    void onNET_COMM_SKILLINFO(const Value& reply);
    void onNET_COMM_BUILDING_INFO(const Value& reply);
    void onNET_COMM_SCIENCE_INFO(const Value& reply);
    void onNET_COMM_ARM_INFO(const Value& reply);
    void onNET_COMM_USEPROPINFO(const Value& reply);
    void onNET_COMM_UNREAD_MAIL_INFO(const Value& reply);
    void onNET_COMM_TASK_FINISHINFO(const Value& reply);
};

// Asks for all of it, and begins the game when it is there.
void loadPlayer();
// After a lost connection: what was bought in an answer that never came is his, what was sold is not.
void renewPlayer();

// All that stands on the screen, as the models have it now.
void redrawScreens();

}  // namespace game
