#pragma once

#include "game/core/AppFacade.h"

namespace game {

// Who holds which city, and what became of my steps, as the server tells. The map hears of it by COUNTRY_WAR_UPDATA,
// whose type is one of those below.
class CountryWarCommand : public Command {
public:
    static constexpr std::string_view COUNTRYWAR_COMMAND = "countryWar_command";
    static constexpr std::string_view COUNTRY_WAR_UPDATA = "country_war_updata";

    static constexpr std::string_view CAPTURE_NPC_INFO = "capture_npc_info";  // the state of all cities
    static constexpr std::string_view CAPTURE_NPC = "capture_npc";            // I have come into a city and hold it
    static constexpr std::string_view JUMP_ONE = "jump_one";                  // or pass it
    static constexpr std::string_view CAPTURE_REFUSED = "capture_refused";
    static constexpr std::string_view NET_CAPTURE_NPC_NOTIFY = "net_capture_npc_notify";  // somebody else has moved

    // Asked of this command: to give up my city and stay there.
    static constexpr std::string_view RELEASE_CAPTURE_NPC = "release_capture_npc";

    CountryWarCommand();
};

bool isWarTime();  // it rests from midnight to six; the player reads it

}  // namespace game
