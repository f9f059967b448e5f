#include "game/battle_hud/KuangZhanView.h"

#include <algorithm>

#include "game/core/Global.h"
#include "game/figures/BattleArt.h"
#include "game/widgets/Fire.h"
#include "kit/display/TextField.h"

namespace game {
namespace {

constexpr int ENTERS = 9, FADES = 9, FADES_AFTER = KuangZhan::SPLASH_FRAMES - FADES;
constexpr float WORDS_X = 300, WORDS_Y = 115;

float part(int step, int from, int frames) {
    return std::clamp(static_cast<float>(step - from) / frames, 0.F, 1.F);
}

}  // namespace

KuangZhanView::KuangZhanView(int head) : head_(head) {
    constexpr int FLAMES = 807;
    setAtlases(
        {CCpath(AssetsConstant::TURN), CCpath(AssetsConstant::NPC, head), CCpath(AssetsConstant::SKILL, FLAMES)});
    touchable = visible = false;
}

void KuangZhanView::construct() {
    const float width = Global::sceneWidth();
    canvas_ = add<kit::Sprite>();
    const auto ground = canvas_->add<kit::Image>(picture("loginBg"));
    ground->setWidth(width), ground->setHeight(Global::SCENE_HEIGHT);
    flames_ = canvas_->add<kit::Sprite>();
    constexpr float STEP = 126, FIRST = 40;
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
    const auto words = add<kit::TextField>("狂斩", kit::TextFormat{.font = "skill", .size = 120, .colour = 0xFFE9A8});
    words->y = WORDS_Y;
    words_ = words;
}

// The fire rises, he comes from the left with his words, and all fades.
void KuangZhanView::show(const KuangZhan& swipe) {
    visible = swipe.phase == KuangZhan::SPLASH;
    if (!visible || !constructed()) return;
    const float width = Global::sceneWidth();
    canvas_->opacity = 0.1F + 0.9F * part(swipe.step, 0, ENTERS);
    flames_->y = Global::SCENE_HEIGHT * (1 - part(swipe.step, 0, 2 * ENTERS)) / 2;
    hero_->x = -hero_->pivotX + (width / 2 + hero_->pivotX) * part(swipe.step, ENTERS, ENTERS);
    words_->x = hero_->x + WORDS_X - 105;
    opacity = 1 - part(swipe.step, FADES_AFTER, FADES);
}

}  // namespace game
