#pragma once

#include <map>
#include <vector>

#include "game/core/AppFacade.h"
#include "game/model/GeneralArrModel.h"

namespace game {

// What the server tells of the world map: which campaigns were won today and where teams gather, who else walks
// there, and how many fights the player has had.
class HalvexNpcMapCommand : public Command {
public:
    static constexpr std::string_view HALVEXNPCMAP_COMMAND = "HALVEXNPCMAP_COMMAND";
    static constexpr std::string_view HALVEXMAP_PLAYERREQUEST_COMMAND = "HALVEXMAP_PLAYERREQUEST_COMMAND";
    // To the map, when it is built:
    static constexpr std::string_view HALVEXNPCMAP_DATA = "HALVEXNPCMAP_MEDIATOR_DATA";
    static constexpr std::string_view HALVEXNPCMAP_PLAYERINFOES = "HALVEXNPCMAP_PLAYERINFOES";

    HalvexNpcMapCommand();

    struct CampaignNews {
        bool isPassed = false;  // today
        bool hasTeams = false;
    };
    static inline std::map<int, CampaignNews> passByArr;        // by campaign
    static inline std::vector<PlayerData> playersInfoesSource;  // who may come next; the map takes them out
    static void forget();

    static constexpr std::size_t MAP_PLAYER_MAX = 15;
};

// Players that nobody plays, each with a name of his own.
std::vector<PlayerData> addSomeRobot();

}  // namespace game
