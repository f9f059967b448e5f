#pragma once

#include "game/battle/BattleContext.h"
#include "game/battle_hud/AssistButtons.h"
#include "game/battle_hud/ComboNumText.h"
#include "game/battle_hud/StatusBar.h"

namespace game {

class ArrowGauge;

// The bar of a battle of the lanes: beside both leaders the player's arrows, his hits, his skills and his gourd. The
// screen's rim turns red when his leader is badly hurt.
class LaneStatusBar : public StatusBar {
public:
    explicit LaneStatusBar(BattleContext& battle);
    void update();  // after each step of the battle

    AssistButtons& buttons() const { return *buttons_; }
    kit::DisplayObject& arrows() const;
    void bigTime(bool isVisible) const { gourd_->visible = isVisible; }
    void createTalkView(float x, const std::string& text, int frames);  // somebody speaks from below

    // A skill for whoever fights by himself: its button gives way as under a finger. Null: none is ready.
    std::shared_ptr<SkillIcon> getAddBloodBtn() const;     // one that heals
    std::shared_ptr<SkillIcon> getAssSkillButton() const;  // any, rather one that strikes

private:
    void updateLife();
    void addGourd();
    void heal();
    void updateGourd();
    void addWayOut();
    std::shared_ptr<SkillIcon> press(int from, int step, bool heals) const;

    BattleContext& battle_;
    Handle lead_;
    int tankHp_ = 0;   // last shown
    int frames_ = -1;  // of the battle's bar
    std::shared_ptr<ArrowGauge> arrows_;
    std::shared_ptr<kit::Image> lessHp_;
    std::shared_ptr<ComboNumText> hits_;
    std::shared_ptr<AssistButtons> buttons_;
    std::shared_ptr<kit::Sprite> gourd_;
    std::shared_ptr<kit::Image> gourdLight_;
    std::shared_ptr<kit::Sprite> talk_;
    int lifeCount_ = 0;  // frames that it stays
};

}  // namespace game
