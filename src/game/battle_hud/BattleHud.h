#pragma once

#include "game/battle_scene/BattleOverlay.h"

namespace game {

class KuangZhanView;
class LaneStatusBar;
class LineSkillEff;

// All that lies over a battle of the lanes, and the player's finger: taps on the field, the buttons, the strokes of the
// swipe. The scene holds it in front, at its own origin, and tells it of each step of the same battle, which outlives
// it.
class BattleHud : public BattleOverlay {
public:
    BattleHud() : BattleOverlay({AssetsConstant::STATUSBAR}) {}

    using BattleOverlay::update;
    void update(BattleContext& battle) override;
    void destroy() override;

protected:
    void construct() override;
    LaneStatusBar& bar() const { return *bar_; }       // from the first update on
    BattleContext* battle() const { return battle_; }  // … else null

private:
    void feelFinger(const kit::Touch& touch);
    void updateSwipe();

    BattleContext* battle_ = nullptr;
    std::shared_ptr<LaneStatusBar> bar_;
    std::shared_ptr<KuangZhanView> splash_;
    std::shared_ptr<LineSkillEff> blade_;
    int hero_ = 0;  // whom the splash shows
};

}  // namespace game
