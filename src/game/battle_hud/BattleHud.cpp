#include "game/battle_hud/BattleHud.h"

#include <algorithm>

#include "game/battle_hud/LaneStatusBar.h"
#include "game/battle_hud/LineSkillEff.h"
#include "game/core/Global.h"
#include "game/figures/BattleArt.h"
#include "game/widgets/Fire.h"

namespace game {

// What fills the screen before the leader rages: fire, himself, and the two words. It loads its pictures long before.
class KuangZhanView : public BaseUI {
public:
    explicit KuangZhanView(int head) {
        constexpr int FLAMES = 807;
        setAtlases(
            {CCpath(AssetsConstant::TURN), CCpath(AssetsConstant::NPC, head), CCpath(AssetsConstant::SKILL, FLAMES)});
        touchable = visible = false;
    }

    // The fire rises, he comes from the left with his words, and all fades.
    void show(const KuangZhan& swipe) {
        constexpr int ENTERS = 9, FADES = 9, FADES_AFTER = KuangZhan::SPLASH_FRAMES - FADES;
        constexpr float WORDS_AHEAD = 195;
        visible = swipe.phase == KuangZhan::SPLASH;
        if (!visible || !constructed()) return;
        const auto part = [&](int from, float frames) { return std::clamp((swipe.step - from) / frames, 0.F, 1.F); };
        canvas_->opacity = 0.1F + 0.9F * part(0, ENTERS);
        flames_->y = Global::SCENE_HEIGHT * (1 - part(0, 2 * ENTERS)) / 2;
        hero_->x = -hero_->pivotX + (Global::sceneWidth() / 2 + hero_->pivotX) * part(ENTERS, ENTERS);
        words_->x = hero_->x + WORDS_AHEAD;
        opacity = 1 - part(FADES_AFTER, FADES);
    }

protected:
    void construct() override {
        constexpr float STEP = 126, FIRST = 40, WORDS_Y = 115;
        const float width = Global::sceneWidth();
        canvas_ = add<kit::Sprite>();
        const auto ground = canvas_->add<kit::Image>(picture("loginBg"));
        ground->setWidth(width), ground->setHeight(Global::SCENE_HEIGHT);
        flames_ = canvas_->add<kit::Sprite>();
        for (int i = 0; FIRST + STEP * i < width + STEP; ++i) {
            const auto flame = flames_->add<kit::Image>(picture("crit_" + std::to_string(4 + i % 3)));
            flame->pivotX = flame->width() / 2, flame->pivotY = flame->height();
            flame->x = FIRST + STEP * i;
            flame->y = Global::SCENE_HEIGHT + (i % 2 ? 290 : 260);
            flame->scaleX = flame->scaleY = i % 2 ? 1.5F : 1.3F;
        }
        const auto embers = canvas_->add(makeFire(AssetsConstant::SPLASH_FIRE));
        embers->x = width / 2, embers->y = Global::SCENE_HEIGHT;
        hero_ = BattleArt::centred(*this, picture("1_0_1"), {0, Global::SCENE_HEIGHT / 2});
        words_ = add<kit::TextField>("狂斩", kit::TextFormat{.font = "skill", .size = 120, .colour = 0xFFE9A8});
        words_->y = WORDS_Y;
    }

private:
    std::shared_ptr<kit::Sprite> canvas_, flames_;
    std::shared_ptr<kit::DisplayObject> hero_, words_;
};

// ---- the layer

void BattleHud::construct() {
    const auto field = add<kit::Quad>(Global::sceneWidth(), Global::SCENE_HEIGHT);
    field->opacity = 0;
    onTouch(scope(), [this](const kit::Touch& touch) { feelFinger(touch); });
}

void BattleHud::feelFinger(const kit::Touch& touch) {
    if (blade_) return blade_->touch(touch);
    if (touch.taps == 0 || !battle_) return;  // of any finger: another may rest there
    const kit::Point at = touch.at(*this);
    battle_->tap({at.x, at.y});
}

void BattleHud::update(BattleContext& battle) {
    if (!constructed()) return;
    if (!battle_) {
        battle_ = &battle;
        bar_ = add<LaneStatusBar>(battle);
        bar_->showMessage("敌军来袭，准备迎战！");
    }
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
