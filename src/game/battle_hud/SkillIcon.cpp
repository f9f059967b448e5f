/*
 * Draws a skill's button in layers, with the light at the bottom, then the picture, the shade and
 * the name. setSkill() starts a place afresh, after which the owner drives it through setCover(),
 * setReady() and one update() per frame. Locking and trembling both freeze cover and readiness, so
 * the order of these calls matters.
 */
#include "game/battle_hud/SkillIcon.h"

#include <cmath>

#include "game/battle/ZovadIzizData.h"
#include "game/core/Global.h"
#include "game/figures/BattleArt.h"

namespace game {
namespace {

constexpr kit::Colour READY_COLOUR = 0x33D009;
constexpr float NAME_BOTTOM = 50, SHADE = 0.78F, RING = 0.8F;

std::string labelOf(int type, int level) {
    if (type == 0) return {};
    if (type >= BattleGlobal::SKILL_ATTACK_51) return "召唤神兽";
    return skillName(type) + "\n" + std::to_string(level) + "级";
}

kit::TextFormat nameFormat(bool isReady) {
    return {.size = 20, .colour = isReady ? READY_COLOUR : kit::WHITE, .bold = true, .align = kit::Align::Centre};
}

}  // namespace

// ---- the light

ReadyLight::ReadyLight(float ring) : Image(nullptr), ring_(ring) {
    touchable = visible = false;
}

void ReadyLight::start() {
    if (burst_.empty()) burst_ = BattleArt::getTextures("skilleffect_");
    frame_ = 0;
    rotation = 0;
    visible = true;
    update();
}

void ReadyLight::show(const kit::TexturePtr& picture, float scale) {
    setTexture(picture);
    fitTexture();
    pivotX = width_ / 2, pivotY = height_ / 2;
    scaleX = scaleY = scale;
}

void ReadyLight::update() {
    constexpr int BURST = Global::FPS;
    constexpr float TURN = 0.2F;
    if (!visible) return;
    if (frame_ < BURST) {
        show(burst_.at(static_cast<std::size_t>(frame_) * burst_.size() / BURST), 1);
    } else {
        // The ring's picture is set once, on the frame after the burst; from then on only the
        // rotation changes.
        if (frame_ == BURST) show(BattleArt::getTexture("effect_rotation"), ring_);
        rotation += TURN;
    }
    ++frame_;
}

// ---- the button

SkillIcon::SkillIcon(int type, int level) : type_(-1), level_(level) {
    light_ = add<ReadyLight>(type == BattleGlobal::ATTACK0 ? 1 : RING);
    picture_ = add<kit::Image>(nullptr);
    shade_ = add<kit::Image>(nullptr);
    shade_->opacity = SHADE;
    name_ = add<kit::TextField>("", nameFormat(false));
    name_->setOutline(kit::BLACK, 3);
    name_->touchable = false;
    setSkill(type, level);
}

void SkillIcon::setSkill(int type, int level) {
    // The same skill again changes nothing, so a lock, a cover or a green name stays as it was.
    if (type == type_ && level == level_) return;
    // Trembling and lock must end first, or setReady() and setCover() further down would be
    // ignored.
    shake(false);
    isLocked_ = false;
    type_ = type, level_ = level;
    const bool isGreat = type == BattleGlobal::ATTACK0;
    mask_ = BattleArt::getTexture(isGreat ? "bighitmask" : "skillup");
    picture_->setTexture(type == 0 ? mask_ : BattleArt::getTexture(isGreat ? "bighit" : std::to_string(type)));
    picture_->fitTexture();
    picture_->centrePivot();
    setReady(false);
    name_->setText(labelOf(type, level));
    const kit::Rect text = name_->textBounds();
    name_->pivotX = text.width / 2, name_->pivotY = text.height;
    name_->y = NAME_BOTTOM;
    // A blink still running would go on writing the opacity.
    blink_.stop();
    opacity = 1;
    if (type == 0) blinkOut();
}

// It fades, and glimmers up to the half five times.
void SkillIcon::blinkOut() {
    constexpr int STEPS = 11;
    constexpr double SECONDS = 0.3;
    setCover(0);
    blink_ = kit::animate(
        life(), 0, STEPS,
        [this](double step) { opacity = step < 1 ? 1 - step : 0.5 - 0.5 * std::abs(std::fmod(step - 1, 2) - 1); },
        {.seconds = STEPS * SECONDS});
}

void SkillIcon::setCover(double part) {
    if (isLocked_ || isShapeing_) return;
    shade_->visible = part > 0;
    if (!shade_->visible) return;
    // Cuts the upper part of the mask and keeps it at the top edge: of a mask 100 high, 0.3 covers
    // the upper 30, so the lower edge rises as the part shrinks.
    shade_->setTexture(mask_->part({0, 0, mask_->width(), mask_->height() * static_cast<float>(part)}));
    shade_->fitTexture();
    shade_->x = -mask_->width() / 2, shade_->y = -mask_->height() / 2;
}

void SkillIcon::setReady(bool isReady) {
    // Without the check for the same state, repeated calls would restart the burst.
    if (isReady_ == isReady || isLocked_ || isShapeing_) return;
    isReady_ = isReady;
    isReady ? light_->start() : light_->stop();
    name_->setFormat(nameFormat(isReady));
}

void SkillIcon::maskLock() {
    setReady(false);
    setCover(1);
    // Set last, since both calls above do nothing once it holds.
    isLocked_ = true;
}

void SkillIcon::shake(bool isAfraid) {
    // A repeated call must not take a trembling position for the resting place.
    if (isShapeing_ == isAfraid) return;
    isShapeing_ = isAfraid;
    shakeStep_ = 0;
    if (isAfraid) stand_ = {x, y};
    if (!isAfraid) x = stand_.x, y = stand_.y;
}

// Every other frame by up to two units, and back to its place after ten.
void SkillIcon::tremble() {
    constexpr int WIDE = 3, BACK_AFTER = 10;
    if (++shakeStep_ % 2) return;
    const int side = shakeStep_ % BACK_AFTER == 0 ? 0 : Global::random(100) < 50 ? 1 : -1;
    // Measured from the resting place, not from the current one, so the steps don't add up and the
    // button can't wander off.
    x = stand_.x + side * Global::random(WIDE);
    y = stand_.y + side * Global::random(WIDE);
}

}  // namespace game
