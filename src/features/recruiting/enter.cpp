/*
 * Registers the recruiting command and one dialog per shop, under the name in its row.
 */
#include "features/recruiting/RecruitingCommand.h"
#include "features/recruiting/RecruitingDialog.h"
#include "game/view/Registry.h"

namespace game {

void enterRecruiting(Registry& game) {
    game.command<RecruitingCommand>(RecruitingCommand::RECRUITING_COMMAND);
    // Capturing shop by reference works because all() returns a static table.
    for (const RecruitingShop& shop : RecruitingShop::all())
        game.dialog(shop.dialog, [&shop] { return std::make_shared<RecruitingDialog>(shop); }, {.tellsTasks = true});
}

}  // namespace game
