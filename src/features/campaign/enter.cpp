/*
 * Registers the mediator that hears the server's progress, and both stage dialogs.
 */
#include "features/campaign/HalvexLevelSelect.h"
#include "game/view/Registry.h"

namespace game {

void enterCampaign(Registry& game) {
    game.mediator<CampaignMediator>();
    game.dialog<HalvexLevelSelect>();
    game.dialog<HalvexRoundTestLevel>();
}

}  // namespace game
