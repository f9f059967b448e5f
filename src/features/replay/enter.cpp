/*
 * Registers the replay feature with the game: its commands, its mediator, the formation scene, one
 * menu entry and what to clear on a reset.
 */
#include "features/replay/TurnBasedScreenCommand.h"
#include "features/replay/TurnBattles.h"
#include "features/replay/TurnFormationScreen.h"
#include "features/replay/TurnHealing.h"
#include "features/replay/WarReports.h"
#include "features/replay/ZovadizizResultCommand.h"
#include "game/core/MenuType.h"
#include "game/view/Registry.h"

namespace game {

void enterReplay(Registry& game) {
    game.command<TurnBasedScreenCommand>(TurnBasedScreenCommand::TURNBASEDSCREEN_COMMAND);
    game.command<ZovadizizResultCommand>(ZovadizizResultCommand::ZOVADIZIZRESULT_COMMAND);
    game.mediator<TurnBasedScreenMediator>();
    game.scene<TurnFormationScreen>({.key = MenuType::TURN,
                                     .isOnMenu = false,
                                     .bar = SceneRow::Bar::Hidden,
                                     .whenLeft = SceneRow::Left::IsForgotten});
    // The button goes first, then the mediator hears the notification and moves the stored reports
    // into the queue.
    game.menu(MenuType::OFFLINEWARED, [](const Notification&) {
        WarReports::hideButton();
        sendNotification(TurnBasedScreenMediator::TURNBASEDSCREEN_OFFLINEREPORT);
    });
    // The reports are kept in variables that outlive any screen, so without this they would still
    // be there after a reset.
    game.onReset(TurnBattles::forget);
    game.onReset(WarReports::forget);
    game.onReset(TurnHealing::forget);
}

}  // namespace game
