#pragma once

#include "game/battle/BattleContext.h"
#include "game/battle_hud/ArrowGauge.h"
#include "game/battle_hud/AssistButtons.h"
#include "game/battle_hud/ComboNumText.h"
#include "game/battle_hud/StatusBar.h"

namespace game {

// The bar of a battle of the lanes: beside both leaders the player's arrows, his hits, his skills and his gourd. The
// screen's rim turns red when his leader is badly hurt.
class LaneStatusBar : public StatusBar {
public:
    explicit LaneStatusBar(BattleContext& battle);
    void update();  // after each step of the battle

    AssistButtons& buttons() const { return *buttons_; }
    kit::DisplayObject& arrows() const { return *arrows_; }

private:
    void hear(const BattleEvent& event);
    void updateLife();
    void addGourd();
    void heal();
    void updateGourd();

    BattleContext& battle_;
    Handle lead_;
    int tankHp_ = 0;  // last shown
    int frames_ = 0;  // of the battle's bar
    std::shared_ptr<ArrowGauge> arrows_;
    std::shared_ptr<kit::Image> lessHp_;
    std::shared_ptr<ComboNumText> hits_;
    std::shared_ptr<AssistButtons> buttons_;
    std::shared_ptr<kit::Sprite> gourd_;
    std::shared_ptr<kit::Image> gourdLight_;
};

}  // namespace game
