#pragma once

#include "game/core/AppFacade.h"

namespace game {

// What the server tells of turn battles: how they begin, go on and end, and reports of those that are over. The player
// has won and lost it all by then, whatever is on the screen.
class TurnBasedScreenCommand : public Command {
public:
    static constexpr std::string_view TURNBASEDSCREEN_COMMAND = "TURNBASEDSCREEN_COMMAND";

    TurnBasedScreenCommand();

private:
    void onNET_COMM_PLAYER_WAR(const Value& reply);
    void onNET_COMM_HALVEX_WAR_TEAM_START(const Value& reply);
    void onNET_COMM_WAR_BEGIN2(const Value& begin);
    void onNET_COMM_WAR_PROCESS(const Value& round);
    void onNET_COMM_HALVEX_WAR_TEAM_RESULT(const Value& news);
    void onNET_COMM_PLAYER_WAR2(const Value& end);
    void onNET_COMM_PLAYER_WARED2(const Value& end);
    void onNET_COMM_WAR_REPORT_CONTENT(const Value& report);
    void onNET_COMM_GENERAL_AUTO_ARM(const Value& reply);
    void onNET_COMM_GENERAL_ARM_INFO(const Value& reply);
    void onNET_COMM_REPORT_INFO(const Value& reply);
};

}  // namespace game
