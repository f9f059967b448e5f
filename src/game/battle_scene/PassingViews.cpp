/*
 * Draws what comes and goes over a battlefield: effects, a pet, numbers, speech and the signs of a
 * called skill. The caller gives pass() the frames gone by; it adds them to the age, and calls
 * show() unless the view is over. Each show() works out size, place and opacity afresh from the
 * age, so a long frame doesn't upset the course. Views tied to a person hold him weakly and look
 * up his pose each time.
 */
#include "game/battle_scene/PassingViews.h"

#include <algorithm>
#include <cmath>
#include <random>

#include "game/battle_scene/ViewManagerRole.h"
#include "game/core/Global.h"
#include "game/figures/BattleArt.h"
#include "game/rules/MathUtils.h"

namespace game {
namespace {

// How much of the way from one age to another is over.
double part(double age, double from, double to) {
    // 0 before the span and 1 after it; from 2 to 8, age 5 gives 0.5. The two ends must differ.
    return std::clamp((age - from) / (to - from), 0.0, 1.0);
}

double drawn(double from, double more) {
    return from + std::uniform_real_distribution<>(0, more)(MathUtils::dice());
}

}  // namespace

bool PassingView::pass(double frames) {
    age_ += frames;
    // isOver() is asked before show(), so show() may rely on what it has checked.
    if (age_ >= life_ || isOver()) return false;
    show(age_);
    return true;
}

double along(std::initializer_list<double> curve, double age) {
    const double last = curve.size() - 1, at = std::clamp(age, 0.0, last);
    const auto* point = curve.begin() + static_cast<int>(at);
    // At age 1.5 the curve {0, 5, 15} gives 5 + 10 * 0.5 = 10. The last point is returned as it
    // is, since no point[1] follows it.
    return at == last ? *point : *point + (point[1] - *point) * (at - static_cast<int>(at));
}

// ---- effects

EntityEffect::EntityEffect(const std::vector<Sequence>& sequences, double life, std::weak_ptr<ViewManagerRole> follows,
                           double ahead)
    : PassingView(life), sequences_(sequences), follows_(std::move(follows)), ahead_(ahead) {
    // One image for each sequence, in the same order, as show() finds them by index.
    for (const auto& [pictures, frames] : sequences_)
        images_.push_back(kit::centred(add<kit::Image>(pictures.empty() ? nullptr : pictures.front())));
}

void EntityEffect::show(double age) {
    // Only x follows him; when he is gone, the effect stays where it was.
    if (const auto followed = follows_.lock()) x = followed->pose().x + ahead_;
    for (std::size_t i = 0; i < sequences_.size(); ++i) {
        const auto& [pictures, frames] = sequences_[i];
        // With 8 pictures over 16 frames, age 5 shows picture 2. From age 16 the index is past the
        // end, and the image is hidden while longer sequences go on.
        const auto frame = static_cast<std::size_t>(pictures.size() * age / frames);
        images_[i]->visible = frame < pictures.size();
        if (images_[i]->visible) images_[i]->setTexture(pictures[frame]);
    }
}

PetEffect::PetEffect(const kit::TexturePtr& picture, bool isMirrored)
    : PassingView(75), image_(BattleArt::centred(*this, picture)) {
    scaleX = isMirrored ? -1 : 1;
}

void PetEffect::show(double age) {
    constexpr double RAGES = 12;
    const double come = part(age, 2, 8), gone = part(age, 56, 74);
    // It comes from age 2 to 8 and goes from 56 to 74: it stands at 1.35, and swells to 1.55 as it
    // fades.
    image_->scaleX = image_->scaleY = 1 + 0.35 * come + 0.2 * gone;
    image_->opacity = come * (1 - gone);
    // The curve has 14 points, so the trembling lasts from age 12 to 25; before and after, along()
    // gives 0.
    image_->x = along({0, -9, 9, -7, 7, -5, 5, -3, 3, -2, 2, -1, 1, 0}, age - RAGES);
}

// ---- numbers

namespace {

struct Writing {
    std::string_view font;
    kit::Colour colour;
    double life;
};
// The look is the index, so the rows must keep the order of the enum. A miss is a picture, and
// only its life counts here.
constexpr Writing WRITINGS[] = {  // by BattleEvent::Look
    {"num3", kit::WHITE, 30},
    {"num1", kit::WHITE, 30},
    {"num3", 0x00FF00, 60},
    {"", 0, 30}};

}  // namespace

EntityEffectNumText::EntityEffectNumText(BattleEvent::Look look, int amount, double x, double y, bool driftsRight)
    : PassingView(WRITINGS[look].life),
      look_(look),
      x_(x),
      y_(y),
      drift_(drawn(2.478, 4) * (driftsRight ? 1 : -1)),
      height_(look == BattleEvent::MISS ? drawn(20, 30) : drawn(14.492, 10)) {
    constexpr float BOX = 200, SIZE = 16;
    if (look == BattleEvent::MISS) {
        const auto image = add<kit::Image>(BattleArt::getTexture("miss"));
        image->x = -image->width() / 2, image->y = -image->height() / 2;
        x_ -= 40;
        return;
    }
    if (look == BattleEvent::CRITICAL) x_ += driftsRight ? 100 : 50;
    if (look == BattleEvent::HEAL) y_ -= 50;
    const Writing& writing = WRITINGS[look];
    const auto text = add<kit::TextField>(
        (look == BattleEvent::HEAL ? "+" : "") + std::to_string(amount),
        kit::TextFormat{
            .font = std::string(writing.font), .size = SIZE, .colour = writing.colour, .align = kit::Align::Centre});
    text->setBox(BOX, {});
    text->x = -BOX / 2, text->y = -SIZE / 2;
}

void EntityEffectNumText::show(double age) {
    double size = 1, light = 1, right = 0, up = 0;
    switch (look_) {
        case BattleEvent::PLAIN:  // thrown up, it falls again and shrinks
            right = drift_ * age;
            // With height_ 20 it is 100 up at age 10 and back at 0 at age 20. It fades from age 9
            // and can't be seen after 21.5.
            up = (height_ - age) * age;
            size = 1.6 - 0.035 * age;
            light = 1 - 0.08 * (age - 9);
            break;
        case BattleEvent::CRITICAL:  // springs up and stands
            // Both curves hold their last value: 80 up from age 14, 1.48 in size from age 8.
            up = along({0, 5, 15, 30, 50, 75, 75, 75, 75, 76, 77, 77, 78, 79, 80}, age);
            size = along({1, 1.06, 1.18, 1.36, 1.6, 1.9, 1.78, 1.64, 1.48}, age);
            light = 1 - 0.07 * (age - 12);
            break;
        case BattleEvent::HEAL:
            up = age;
            // Up to 0.8 by age 8, and down from 48 to nothing at 56.
            light = std::min({0.1 * age, 0.8, 0.8 - 0.1 * (age - 48)});
            break;
        case BattleEvent::MISS:
            // Each frame covers 0.4 of the way that is left to 1.5 * height_: with height_ 20 it
            // is 12 up after one frame, 19.2 after two.
            up = 1.5 * height_ * (1 - std::pow(0.6, age));
            light = 1 - 0.07 * (age - 18);
            break;
    }
    x = x_ + right;
    y = y_ - up;
    scaleX = scaleY = size;
    // The sums above run past 0 and 1, and are cut here.
    opacity = std::clamp(light, 0.0, 1.0);
}

// ---- words

TalkBubble::TalkBubble(const std::string& text) {
    constexpr float MOST = 246, LEAST = 60, HEIGHT = 62, TAIL = 14, MARGIN = 10;
    touchable = false;
    const auto paper = add<kit::Image>(BattleArt::getTexture("talk_bg"));
    const auto words = add<kit::TextField>(
        text, kit::TextFormat{.font = std::string(Global::FONT_NAME), .size = 20, .colour = kit::WHITE, .bold = true});
    words->setWrap(MOST);
    // Text 24 high leaves the paper at 62; text 72 high makes it 106, with the tail and a margin
    // above and below.
    const float room = words->bounds().height, height = std::max(HEIGHT, room + TAIL + 2 * MARGIN);
    const float width = std::max(words->textBounds().width, LEAST) + 2 * MARGIN;
    paper->setWidth(width);
    paper->setHeight(height);
    words->x = MARGIN;
    words->y = (height - TAIL - room) / 2;
    pivotX = width / 2;
    // The tip is the origin, so the bubble keeps it in place while EntityTalk scales it.
    pivotY = height;
}

EntityTalk::EntityTalk(const std::shared_ptr<ViewManagerRole>& speaker, const std::string& text, double life)
    : PassingView(life), speaker_(speaker) {
    add<TalkBubble>(text);
}

void EntityTalk::hush(const std::shared_ptr<ViewManagerRole>& speaker) {
    // Only this speaker's bubble yields. Once the speaker is reset isOver() is true, so the next
    // pass() ends it; until then it is hidden.
    if (speaker_.lock() != speaker) return;
    speaker_.reset();
    visible = false;
}

bool EntityTalk::isOver() const {
    const auto speaker = speaker_.lock();
    return !speaker || speaker->isDead();
}

void EntityTalk::show(double age) {
    constexpr double OPENS = 4;  // frames
    // pass() has just asked isOver(), so he is still there.
    const auto speaker = speaker_.lock();
    visible = speaker->isSeen();
    x = speaker->pose().x;
    y = speaker->pose().y - speaker->height() - (speaker->hasName() ? 44 : 8);
    // It opens over 4 frames and closes over the last 4: with a life of 60, age 58 gives 0.5, so
    // scale 0.8 and half the opacity.
    const double size = std::min({age / OPENS, (life() - age) / OPENS, 1.0});
    scaleX = scaleY = 0.6 + 0.4 * size;
    opacity = size;
}

// ---- skills that are called out

namespace {

// Yellow, blue and the target.
struct Ring {
    std::string_view picture;
    double size, growth, growsUntil, fadesFrom;
};
constexpr Ring RINGS[] = {{"first_1", 0.7, 0.03, 30, 1}, {"first_2", 0.8, 0.03, 30, 8}, {"first_3", 1, -0.03, 45, 8}};

}  // namespace

CastRings::CastRings(std::weak_ptr<ViewManagerRole> caster) : PassingView(60), caster_(std::move(caster)) {
    // show() finds the rings by index, so they are added in the order of RINGS.
    for (const Ring& ring : RINGS) BattleArt::centred(*this, BattleArt::getTexture(ring.picture));
}

void CastRings::show(double age) {
    constexpr double OVER_FEET = 120;
    if (const auto caster = caster_.lock()) x = caster->pose().x, y = caster->pose().y - OVER_FEET;
    for (std::size_t i = 0; i < std::size(RINGS); ++i) {
        const auto& [picture, size, growth, growsUntil, fadesFrom] = RINGS[i];
        kit::DisplayObject& image = *children()[i];
        // The third ring shrinks: 1 - 0.03 * age comes to 0 after 33 frames, and is held there, as
        // a negative scale would mirror it.
        image.scaleX = image.scaleY = std::max(size + std::min(age, growsUntil) * growth, 0.0);
        // It takes 20 frames from full to nothing: the first ring is gone at age 21, the others at
        // 28.
        image.opacity = std::clamp(1 - 0.05 * (age - fadesFrom), 0.0, 1.0);
        if (growth < 0) image.rotation = 0.12 * age;
    }
}

SkillName::SkillName(const std::string& name)
    : PassingView(70),
      text_(add<kit::TextField>(name, kit::TextFormat{.font = "skill", .size = 32, .colour = kit::WHITE})) {
    // The middle of the text is the origin, so it grows evenly to all sides.
    text_->pivotX = text_->bounds().width / 2;
    text_->pivotY = text_->bounds().height / 2;
    x = Global::sceneWidth() / 2;
    y = 124;
}

void SkillName::show(double age) {
    constexpr int FLICKER = 3;
    constexpr kit::Colour PALE = 0xCCA19A;
    const double come = part(age, 3, 10.5), gone = part(age, 46.5, 70);
    // It stands at scale 2 from age 10.5 to 46.5, then shrinks towards 0.1.
    scaleX = scaleY = (1 + come) * (1 - gone) + 0.1 * gone;
    opacity = come * (1 - gone);
    // Three frames pale, three white: 16 and 17 are pale, 18 to 20 white, 21 to 23 pale.
    text_->tint = age > 15 && static_cast<int>(age) / FLICKER % 2 == 1 ? PALE : kit::WHITE;
}

}  // namespace game
