#include "features/battle/HalvexLevelSelectCommand.h"
#include "features/battle/LevelHud.h"
#include "features/battle/TeachHud.h"
#include "features/battle/ZovadIziz.h"
#include "game/core/Global.h"
#include "game/core/MenuType.h"
#include "game/view/Registry.h"

namespace game {

namespace {

struct TeachBattleCommand : Command {
    void execute(const Notification&) override { TeachHud::start(); }
};

}  // namespace

void enterBattle(Registry& game) {
    game.command<TeachBattleCommand>(SceneMediator::TEACH_BATTLE);
    game.command<HalvexLevelSelectCommand>(HalvexLevelSelectCommand::HALVEXLEVELSELECT_COMMAND);
    game.scene<ZovadIziz>(
        {.key = MenuType::TANK, .isOnMenu = false, .bar = SceneRow::Bar::Hidden, .whenLeft = SceneRow::Left::Ends});
    BattleOverlay::make = []() -> std::shared_ptr<BattleOverlay> {
        if (Global::inTeach) return std::make_shared<TeachHud>();
        return std::make_shared<LevelHud>();
    };
}

}  // namespace game
