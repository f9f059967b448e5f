#pragma once

#include "game/core/AppFacade.h"

namespace game {

// What the player owns, one reply after the other. In status "init" each reply asks for the next; later the same
// replies refresh what they tell of.
class InitialCommand : public Command {
public:
    static constexpr std::string_view INTIAL_COMM = "INTIAL_COMM";

    InitialCommand();
    void execute(const Notification& notification) override;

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

// Watches over the chain: a reply that got lost is asked for again, then the player hears of it.
void watchInitialChain();

}  // namespace game
