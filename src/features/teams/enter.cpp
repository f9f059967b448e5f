#include "features/teams/TeamLists.h"
#include "features/teams/TeamRooms.h"
#include "game/core/MenuType.h"
#include "game/core/Notifications.h"
#include "game/view/Registry.h"

namespace game {
namespace {

struct TeamMediator : Mediator {
    TeamMediator() : Mediator("TEAM_MEDIATOR") {
        // Who is invited during a battle is asked when it is over.
        on(ScenesCommand::OPERATOR_SCENE_CHANGED, [](const Notification&) { HalvexTeamCommand::offerInvitation(); });
        on(notify::CAME_BACK, [](const Notification&) { HalvexTeamCommand::lookForRoom(); });
    }
};

}  // namespace

void enterTeams(Registry& game) {
    game.command<HalvexTeamCommand>(HalvexTeamCommand::HALVEXTEAM_COMMAND);
    game.mediator<TeamMediator>();
    game.dialog<HalvexLevelTeam>();
    game.dialog<OnLinePlayerDialog>();
    game.dialog<HalvexRoomInner>();
    game.dialog<HalvexTeam>();
    game.dialog<HalvexSelectGeneral>();
    game.dialog<TownTeamDialog>({.menu = MenuType::TEAMINFO});
    game.onReset(HalvexTeamCommand::forget);
}

}  // namespace game
