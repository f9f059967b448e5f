#include "game/battle_hud/BattleHud.h"

#include "game/battle_hud/KuangZhanView.h"
#include "game/battle_hud/LaneStatusBar.h"
#include "game/battle_hud/LineSkillEff.h"
#include "game/core/Global.h"

namespace game {

BattleHud::BattleHud() : BattleOverlay({AssetsConstant::STATUSBAR}) {}

BattleHud::~BattleHud() = default;

void BattleHud::construct() {
    const auto field = add<kit::Quad>(Global::sceneWidth(), Global::SCENE_HEIGHT);
    field->opacity = 0;
    onTouch(scope(), [this](const kit::Touch& touch) { feelFinger(touch); });
}

void BattleHud::begin(BattleContext& battle) {
    battle_ = &battle;
    bar_ = add<LaneStatusBar>(battle);
    bar_->showMessage("敌军来袭，准备迎战！");
}

void BattleHud::feelFinger(const kit::Touch& touch) {
    if (blade_) return blade_->touch(touch);
    if (!tap_.ended(touch, *this) || !battle_) return;
    const kit::Point at = touch.at(*this);
    battle_->tap({at.x, at.y});
}

void BattleHud::update(BattleContext& battle) {
    if (!constructed()) return;
    if (!battle_) begin(battle);
    bar_->update();
    updateSwipe();
}

// Also in the middle of a swipe.
void BattleHud::destroy() {
    if (bar_ && !bar_->touchable) sendNotification("ICON_VISIBLE_TRUE");
    BattleOverlay::destroy();
}

void BattleHud::updateSwipe() {
    const KuangZhan& swipe = battle_->swipe();
    bar_->opacity = 1 - swipe.grip(swipe.step);
    const bool isCalm = swipe.phase == KuangZhan::NONE;
    if (bar_->touchable != isCalm) sendNotification(isCalm ? "ICON_VISIBLE_TRUE" : "ICON_VISIBLE_FALSE");  // the chat's
    bar_->touchable = isCalm;
    if (const int lead = battle_->units().lead().mode; lead != hero_ && isCalm) {
        if (splash_) splash_->removeFromParent();
        splash_ = add<KuangZhanView>(hero_ = lead);
    }
    splash_->show(swipe);

    if (swipe.phase == KuangZhan::WINDOW && !blade_)
        blade_ = add<LineSkillEff>([this](ScenePoint from, ScenePoint to) { battle_->stroke(from, to); });
    if (!blade_) return;
    if (swipe.phase != KuangZhan::WINDOW) return blade_->removeFromParent(), blade_.reset();
    for (const BattleEvent& event : battle_->events())
        if (event.kind == BattleEvent::SWEEP_HIT) blade_->hitSweep();
    blade_->update();
}

}  // namespace game
