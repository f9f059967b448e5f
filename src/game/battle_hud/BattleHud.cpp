#include "game/battle_hud/BattleHud.h"

#include <algorithm>

#include "game/battle_hud/KuangZhanView.h"
#include "game/battle_hud/LaneStatusBar.h"
#include "game/battle_hud/LineSkillEff.h"
#include "game/core/Global.h"

namespace game {
namespace {

constexpr int BAR_STAYS = 6, BAR_FADES = 12, BAR_COMES = 6;  // frames

// What is left of the bar while the leader rages.
float barOpacity(const KuangZhan& swipe) {
    const auto part = [&](int from, int frames) {
        return std::clamp(static_cast<float>(swipe.step - from) / static_cast<float>(frames), 0.F, 1.F);
    };
    switch (swipe.phase) {
        case KuangZhan::NONE:
            return 1;
        case KuangZhan::ZOOM:
            return 1 - part(BAR_STAYS, BAR_FADES);
        case KuangZhan::BACK:
            return part(0, BAR_COMES);
        default:
            return 0;
    }
}

}  // namespace

BattleHud::BattleHud() : BattleOverlay({AssetsConstant::STATUSBAR}) {}

BattleHud::~BattleHud() = default;

void BattleHud::construct() {
    const auto field = add<kit::Quad>(static_cast<float>(Global::SCENE_WIDTH), Global::SCENE_HEIGHT);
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
    bar_->opacity = barOpacity(swipe);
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
