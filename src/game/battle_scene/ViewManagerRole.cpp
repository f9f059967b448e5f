/*
 * Builds a fighter from pictures on four shared layers: shadow and ring, body, life bar, and name.
 * show() just stores a pose and makes the body visible; pass() then advances the timers and sets
 * the remaining parts by that pose. flash(), toShake() and toEvade() merely start timers that
 * pass() runs to their end. Bar, name and light are made when first needed, so their pointers may
 * be null.
 */
#include "game/battle_scene/ViewManagerRole.h"

#include <algorithm>

#include "game/assets/UIAssets.h"
#include "game/battle_scene/PassingViews.h"
#include "game/core/Global.h"
#include "game/figures/BattleArt.h"

namespace game {
namespace {

// Size tells the rank, colour the side.
struct Rank {
    // barAbove is the gap from the top of the figure to the upper edge of the bar's frame.
    float scale, shadowWidth, shadowHeight, ringWidth, ringHeight, barAbove;
};
constexpr Rank SOLDIER{
    .scale = 0.62F, .shadowWidth = 81, .shadowHeight = 27, .ringWidth = 74, .ringHeight = 25, .barAbove = 13};
constexpr Rank GENERAL{
    .scale = 0.72F, .shadowWidth = 122, .shadowHeight = 41, .ringWidth = 160, .ringHeight = 54, .barAbove = 54};
constexpr kit::Colour ENEMY_TINT = 0xFFB4AC, ENEMY_RING = 0xFF5A46, OWN_RING = 0x4FA8FF, OWN_NAME = 0x33FF33,
                      STEERED_NAME = 0xFFFF00, ENEMY_NAME = 0xFF4030;
constexpr float BAR_WIDTH = 69, BAR_HEIGHT = 14, NAME_ABOVE = 26, NAME_BOX = 200;
// Parts of a full life: from 0.35 down the bar changes its picture, and below 0.1 it gets no
// shorter.
constexpr double LOW = 0.35, LEAST_SEEN = 0.1;
constexpr double STEP_OF_FADING_NAME = 1 / 6.0, RING_OPENS = 9;

// Hands out the constants themselves and not copies, because the constructor compares their
// addresses.
const Rank& rankOf(const Figure& figure) {
    return figure.key.starts_with("sol_") ? SOLDIER : GENERAL;
}

std::shared_ptr<kit::Image> sized(kit::Sprite& layer, const kit::TexturePtr& texture, float width, float height) {
    const auto image = layer.add<kit::Image>(texture);
    image->setWidth(width);
    image->setHeight(height);
    image->centrePivot();
    return image;
}

}  // namespace

ViewManagerRole::ViewManagerRole(const Figure& figure, std::shared_ptr<const FigurePictures> pictures,
                                 std::shared_ptr<const FigurePictures> horse, const Layers& layers)
    : figure_(figure), layers_(layers) {
    const Rank& rank = rankOf(figure_);
    scale_ = rank.scale;
    // Read here, since the pictures are moved into parts_ further down.
    height_ = pictures->height() * scale_;
    shadow_ = sized(layers.shadows, UIAssets::getTexture("shadow"), rank.shadowWidth, rank.shadowHeight);
    if (figure_.hasRing) {
        const kit::TexturePtr light = BattleArt::getTexture(figure_.isEnemy ? "first_1" : "first_2");
        ring_ = sized(layers.shadows, light, rank.ringWidth, rank.ringHeight);
        ring_->tint = figure_.isEnemy ? ENEMY_RING : OWN_RING;
    }
    body_ = layers.figures.add<kit::Sprite>();
    if (figure_.isEnemy && &rank == &SOLDIER) body_->tint = ENEMY_TINT;
    // The horse goes in first: it then lies beneath its rider, and showRiderless() expects it at
    // the front.
    if (horse) parts_.push_back({std::move(horse)});
    parts_.push_back({std::move(pictures)});
    for (Part& part : parts_) part.image = body_->add<kit::Image>(nullptr);
    if (!figure_.name.empty()) writeName();
    hide();
}

// The layers don't belong to him and keep what was added to them, so each part has to be taken
// out.
ViewManagerRole::~ViewManagerRole() {
    for (kit::DisplayObject* part : all())
        if (part) part->removeFromParent();
}

// The other parts stay as they were until the next pass(), which decides for each whether it is
// seen.
void ViewManagerRole::show(const Pose& pose) {
    pose_ = pose;
    body_->visible = true;
}

void ViewManagerRole::hide() {
    for (kit::DisplayObject* part : all())
        if (part) part->visible = false;
}

// ---- moods

void ViewManagerRole::setSkill(const std::string& name, kit::Colour glimmer) {
    // The glimmer starts afresh only with a new colour, so repeated calls with the same one don't
    // disturb its rhythm.
    if (glimmer_ != glimmer) glimmer_ = glimmer, glimmered_ = 0;
    castFor_ = 0;
    if (skill_ == name) return;
    skill_ = name;
    writeName();
}

void ViewManagerRole::castSkill() {
    constexpr double SHOWN = 31;
    constexpr kit::Colour PALE = 0xCCA19A;
    if (skill_.empty()) return;
    setSkill(skill_, PALE);
    // Must follow setSkill(), which sets castFor_ back to 0.
    castFor_ = SHOWN;
}

// ---- each frame

void ViewManagerRole::pass(double frames) {
    // The timers stand still while he is hidden, and go on from there when he is back.
    if (!isSeen()) return;
    // Shortened before it is drawn: at one frame a pass, the 2 set by flash() gives one lit pass,
    // and the next is dark.
    flash_ = std::max(flash_ - frames, 0.0);
    ringAge_ += frames;
    // The order counts: first the pictures of the pose, then the running horse over its own, then
    // the mood, whose light copies the picture it finds.
    for (const Part& part : parts_) part.show(pose_);
    if (parts_.size() > 1 && isDead()) showRiderless(frames);
    showMood();
    if (shaking_ >= 0 && (shaking_ += frames) >= 5) shaking_ = -1;
    if (evading_ >= 0 && (evading_ += frames) >= 6) evading_ = -1;
    showOverHead();
    if (name_) showName(frames);
}

void ViewManagerRole::Part::show(const Pose& pose) const {
    const FigurePictures::Action& action = pictures->action(pose.action);
    const kit::TexturePtr picture = action.at(pose.step);
    // If there is no picture for this step, the last one stays.
    if (!picture || picture == image->texture()) return;
    image->setTexture(picture);
    image->fitTexture();
    // With the pivot at the feet, pictures of different sizes all stand on the same spot.
    image->pivotX = action.feet.x;
    image->pivotY = action.feet.y;
}

// Where its rider has fallen, a horse gets up again and runs home.
void ViewManagerRole::showRiderless(double frames) {
    constexpr double SPEED = 18;
    const Part& horse = parts_.front();
    // The horse plays its own fall to the end before it gets up.
    if (pose_.step < horse.pictures->action(BattleGlobal::VIEW_STATUS_DEAD).length()) return;
    galloping_ += frames;
    horse.show({.action = BattleGlobal::VIEW_STATUS_WALK, .step = static_cast<int>(galloping_)});
    horse.image->scaleX = -1;
    // The horse moves inside the scaled body, so the way is divided by the scale: for a general 18
    // becomes 25 here, which is 18 again on the layer. It runs off opposite to where its rider
    // faced.
    horse.image->x = (galloping_ * SPEED) / scale_;
}

void ViewManagerRole::showMood() {
    double x = 0, y = 0;
    if (shaking_ >= 0) x = along({3, -3, 3, -3, 0}, shaking_);
    if (evading_ >= 0) {
        // Back means away from where he looks: facing right, he is moved left by up to 24 and
        // raised by up to 12.
        x = along({-8, -16, -24, -16, -8, 0}, evading_) * (pose_.facesRight ? 1 : -1);
        y = along({-4, -8, -12, -8, -4, 0}, evading_);
    }
    body_->x = pose_.x + x;
    body_->y = pose_.y + y;
    body_->scaleX = pose_.facesRight ? -scale_ : scale_;  // they are drawn looking to the left
    body_->scaleY = scale_;
    body_->opacity = pose_.opacity;

    for (Part& part : parts_) {
        // Made at the first flash and kept from then on, above the parts because it is added after
        // them.
        if (flash_ > 0 && !part.light) {
            part.light = body_->add<kit::Image>(nullptr);
            part.light->blend = kit::Blend::Add;
        }
        if (!part.light) continue;
        part.light->visible = flash_ > 0;
        part.light->setTexture(part.image->texture());
        part.light->fitTexture();
        part.light->pivotX = part.image->pivotX;
        part.light->pivotY = part.image->pivotY;
        part.light->opacity = isDead() ? 0.75F : 0.5F;
    }
}

void ViewManagerRole::showOverHead() {
    // Taken from the pose and not from the body, so that shadow, ring and bar don't tremble or hop
    // with him.
    const float x = pose_.x, y = pose_.y;
    shadow_->visible = !isDead();
    shadow_->x = x, shadow_->y = y;
    if (ring_) {
        ring_->visible = !isDead();
        ring_->x = x, ring_->y = y;
        // After 3 frames the ring has a third of its size, and from 9 on all of it.
        ring_->scaleX = ring_->scaleY = std::min(ringAge_ / RING_OPENS, 1.0);
    }
    const bool hasBar = pose_.life > 0 && !isDead();
    if (hasBar && !barFrame_) {
        barFrame_ = sized(layers_.bars, BattleArt::getTexture("loading_fr"), BAR_WIDTH, BAR_HEIGHT);
        barFrame_->tint = kit::BLACK;
        barLeft_ = layers_.bars.add<kit::Image>(nullptr);
        fullBar_ = BattleArt::getTexture("loadingBar"), lowBar_ = BattleArt::getTexture("loadingRed");
    }
    if (!barFrame_) return;
    barFrame_->visible = barLeft_->visible = hasBar;
    if (!hasBar) return;
    barFrame_->x = x, barFrame_->y = y - height_ - rankOf(figure_).barAbove + BAR_HEIGHT / 2;
    barLeft_->setTexture(pose_.life <= LOW ? lowBar_ : fullBar_);
    // Half a life fills 33.5 of the 67 inside the frame; a life of 0.02 still gets 6.7, so the bar
    // of somebody alive doesn't look empty.
    barLeft_->setWidth((BAR_WIDTH - 2) * std::max(pose_.life, LEAST_SEEN));
    barLeft_->setHeight(BAR_HEIGHT - 1);
    barLeft_->x = x - BAR_WIDTH / 2 + 1, barLeft_->y = barFrame_->y - BAR_HEIGHT / 2 + 1;
}

void ViewManagerRole::showName(double frames) {
    constexpr int GLIMMER = 3;
    const double shown = isNameCovered_ ? -STEP_OF_FADING_NAME : STEP_OF_FADING_NAME;
    nameShown_ = std::clamp(nameShown_ + shown * frames, 0.0, 1.0);
    // When the cast runs out the skill is cleared, which writes his own name again.
    if (castFor_ > 0 && (castFor_ -= frames) <= 0) setSkill({});
    glimmered_ += frames;
    name_->visible = !isDead() && nameShown_ > 0;
    name_->x = pose_.x, name_->y = pose_.y - height_ - NAME_ABOVE;
    name_->opacity = nameShown_;
    // Frames 0 to 2 have the glimmer's colour, 3 to 5 are white, and so on; if the glimmer is
    // white itself, nothing blinks.
    name_->tint = static_cast<int>(glimmered_) / GLIMMER % 2 == 0 ? glimmer_ : kit::WHITE;
}

void ViewManagerRole::writeName() {
    if (!name_) {
        name_ = layers_.names.add<kit::TextField>();
        name_->setBox(NAME_BOX, {});
    }
    const bool isSkill = !skill_.empty();
    // A skill is written in white, so that the tint alone gives its colour.
    name_->setFormat({.font = isSkill ? "skill" : std::string(Global::FONT_NAME),
                      .size = isSkill ? 25.F : 22.F,
                      .colour = isSkill             ? kit::WHITE
                                : figure_.isEnemy   ? ENEMY_NAME
                                : figure_.isSteered ? STEERED_NAME
                                                    : OWN_NAME,
                      .bold = !isSkill,
                      .align = kit::Align::Centre});
    name_->setOutline(kit::BLACK, isSkill ? 0 : 2);
    name_->setText(isSkill ? skill_ : figure_.name);
    name_->pivotX = NAME_BOX / 2;
    // Measured after the text is set, since the height depends on font and words.
    name_->pivotY = name_->bounds().height / 2;
}

}  // namespace game
