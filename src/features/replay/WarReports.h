#pragma once

#include "game/core/AppFacade.h"
#include "game/replay/TurnReport.h"

namespace game {

// Attacks on the player that he has not seen yet. Somebody tells him of the first; he watches it or lets it be, and
// hears of the next.
namespace WarReports {

void add(TurnReport report);   // he hears at once when nothing keeps him
void keep(TurnReport report);  // fought while he was away; the menu's button leads there
void hideButton();             // until there is another one
void forget();

}  // namespace WarReports

class TurnBasedScreenMediator : public Mediator {
public:
    static constexpr std::string_view NAME = "TURNBASEDSCREEN_MEDIATOR";
    static constexpr std::string_view TURNBASEDSCREEN_OFFLINEREPORT = "TURNBASEDSCREEN_OFFLINEREPORT";

    TurnBasedScreenMediator();
};

}  // namespace game
