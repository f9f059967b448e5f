#include "features/battle/ZovadIziz.h"

#include "features/battle/GameWorld.h"
#include "features/battle/LevelRiddle.h"
#include "features/battle/ZovadIzizResultPanel.h"
#include "game/assets/CCAssets.h"
#include "game/battle_scene/BattleOverlay.h"
#include "game/core/CClog.h"
#include "game/core/Global.h"
#include "game/core/Notifications.h"
#include "game/core/Prompts.h"
#include "game/session/GameCommand.h"
#include "game/session/InitialCommand.h"

namespace game {

void ZovadIziz::construct() {
    hear(battleStart::TANK_DATA_UPDATA, [this](const Notification&) { setData(); });
    hear(notify::TANK_LEAVE, [this](const Notification&) { leaveTank(); });
    hear(battleStart::LOADING_GIVEN_UP, [this](const Notification&) {
        const auto result = openDialogOf(ZovadIzizResultPanel::ID);
        if (gameworld_ && (!gameworld_->constructed() || (result && !result->constructed()))) leaveBattle();
    });
    setData();
}

void ZovadIziz::setData() {
    const auto setup = std::exchange(battleStart::waiting, nullptr);
    if (!setup) return;
    leaveTank();
    CClog(LogTag::SERVER, "ZovadIziz", "普通战斗开始当前关卡号:{0}", setup->currentKind);
    Global::in_halvex = true;
    gameworld_ = std::make_shared<GameWorld>(std::move(*setup));
    add(gameworld_);
    gameworld_->constructWithAssets(Loading::SCENE);
}

// It may be told from within the battle's own frame: what leaves the stage lives until that is over.
void ZovadIziz::leaveTank() {
    Global::in_halvex = false;
    if (!gameworld_) return;
    LevelRiddle::forget();
    renewGenerals();
    const auto left = std::exchange(gameworld_, nullptr);
    CClog(LogTag::SERVER, "ZovadIziz", "当前关卡号：{0},zovadIziz_over", left->level());
    CClog(LogTag::SERVER, "ZovadIziz", "关卡号：{0},是否首次通过:{1}", left->level(),
          left->isFirstVictory() ? "true" : "false");
    CClog(LogTag::SERVER, "ZovadIziz", "普通战斗结束当前关卡号:{0}", left->level());
    left->removeFromParent();
    left->destroy();
    CCAssets::instance().clean(true);
}

void ZovadIziz::destroy() {
    leaveTank();
    BaseUI::destroy();
}

}  // namespace game
