#include "app/Features.h"

namespace game {

// Calls the function by which a folder enters what it holds.
#define ENTER(feature)       \
    void feature(Registry&); \
    feature(game)

void enterFeatures(Registry& game) {
    ENTER(enterArena);
    ENTER(enterBag);
    ENTER(enterBattle);
    ENTER(enterBlacksmith);
    ENTER(enterBuildings);
    ENTER(enterCampaign);
    ENTER(enterChat);
    ENTER(enterCity);
    ENTER(enterCommandRoom);
    ENTER(enterEquipment);
    ENTER(enterCountryWar);
    ENTER(enterField);
    ENTER(enterFurnace);
    ENTER(enterGemShop);
    ENTER(enterHomes);
    ENTER(enterLetters);
    ENTER(enterLevels);
    ENTER(enterLogin);
    ENTER(enterMenu);
    ENTER(enterNewerTasks);
    ENTER(enterNotice);
    ENTER(enterPalace);
    ENTER(enterPeople);
    ENTER(enterRank);
    ENTER(enterRecruiting);
    ENTER(enterReplay);
    ENTER(enterRoster);
    ENTER(enterSession);
    ENTER(enterSettings);
    ENTER(enterShop);
    ENTER(enterShrines);
    ENTER(enterTeams);
    ENTER(enterTasks);
    ENTER(enterTournament);
    ENTER(enterTown);
    ENTER(enterTutorial);
    ENTER(enterUniversity);
    ENTER(enterVip);
    ENTER(enterWorldMap);
}

}  // namespace game
