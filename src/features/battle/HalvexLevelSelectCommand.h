#pragma once

#include "game/battle/BattleContext.h"
#include "game/core/AppFacade.h"

namespace game {

// The battles of the solo levels, as the server opens and ends them.
class HalvexLevelSelectCommand : public Command {
public:
    static constexpr std::string_view HALVEXLEVELSELECT_COMMAND = "HALVEXLEVELSELECT_COMMAND";

    HalvexLevelSelectCommand();

    static void fightAgain();  // the same level, while its scene is still shown
    // The battle is over: what it has used is gone, and the server says what it brings. Whoever is no more by then
    // sees no panel.
    static void report(const BattleContext& battle, const kit::Scope& view);
    static void reportIsLost();  // with the connection; nothing keeps the player on that field
};

}  // namespace game
