#include "game/battle_hud/LineSkillEff.h"

#include <algorithm>

#include "game/core/Global.h"
#include "game/figures/BattleArt.h"

namespace game {
namespace {

constexpr float BLADE = 14;  // at the finger; one less a frame
constexpr struct {
    kit::Colour colour;
    float wider, opacity;
} EDGES[] = {{0x0077BB, 16, 0.35F}, {0x00A6E0, 9, 0.7F}, {0x8CE8FF, 4, 1}, {0xFFFFFF, 0, 1}};
constexpr float SWEPT_X = 244, SWEPT_Y = 83;

constexpr int HINT_AFTER = 20, HINT_STEPS = 10;  // frames; of the way
constexpr float HINT_WIDTH = 600, HINT_Y = 340, TIP_WIDTH = 250, TIP_Y = 215;

}  // namespace

LineSkillEff::LineSkillEff(std::function<void(ScenePoint, ScenePoint)> cut) : cut_(std::move(cut)) {
    for (const auto& edge : EDGES) {
        strokes_.push_back(add<kit::Stroke>());
        strokes_.back()->tint = edge.colour;
        strokes_.back()->opacity = edge.opacity;
    }
    hits_ = add<ComboNumText>(ComboNumText::SWIPE);
    hits_->x = Global::sceneWidth() - SWEPT_X, hits_->y = SWEPT_Y;
}

void LineSkillEff::touch(const kit::Touch& touch) {
    if (touch.phase == kit::TouchPhase::Hover) return;
    isTouched_ = true;
    if (hint_) hint_->removeFromParent(), hint_.reset(), last_.reset();
    const kit::Point at = touch.at(*this);
    if (touch.phase == kit::TouchPhase::Began || !last_) {
        hand_ = touch.id;
        startStroke(at);
    }
    if (touch.id != hand_) return;  // a palm may rest there
    finger_ = at;
    if (touch.phase != kit::TouchPhase::Ended && touch.phase != kit::TouchPhase::Cancelled) return;
    move(at);
    finger_.reset(), last_.reset();
}

// Without a width, nothing is seen from the last stroke to this one.
void LineSkillEff::startStroke(kit::Point at) {
    if (!trail_.empty()) trail_.push_back({trail_.back().at, 0});
    trail_.push_back({at, 0});
    last_ = at;
}

void LineSkillEff::move(kit::Point to) {
    if (!last_ || *last_ == to) return;
    if (!hint_) cut_({last_->x, last_->y}, {to.x, to.y});
    trail_.push_back({to, BLADE});
    last_ = to;
}

void LineSkillEff::update() {
    ++frame_;
    for (kit::Stroke::Knot& knot : trail_) knot.width = std::max(knot.width - 1, 0.F);
    const auto seen = std::ranges::find_if(trail_, [](const kit::Stroke::Knot& knot) { return knot.width > 0; });
    if (seen - trail_.begin() > 1) trail_.erase(trail_.begin(), seen - 1);
    if (finger_) move(*finger_);
    updateHint();
    for (std::size_t i = 0; i < strokes_.size(); ++i) {
        strokes_[i]->knots = trail_;
        for (kit::Stroke::Knot& knot : strokes_[i]->knots)
            if (knot.width > 0) knot.width += EDGES[i].wider;
    }
}

// ---- how it is done

void LineSkillEff::addHint() {
    hint_ = add<kit::Sprite>();
    hint_->touchable = false;
    const auto tip = hint_->add<kit::SlicedImage>(BattleArt::getTexture("tipsBg"), kit::Rect{20, 14, 95, 22});
    tip->setWidth(TIP_WIDTH);
    const auto words = hint_->add<kit::TextField>(
        "划屏攻击敌人！", kit::TextFormat{.size = 30, .colour = kit::WHITE, .align = kit::Align::Centre});
    words->setBox(TIP_WIDTH, {});
    tip->x = words->x = (Global::sceneWidth() - TIP_WIDTH) / 2;
    tip->y = TIP_Y, words->y = TIP_Y + 6;
    BattleArt::centred(*hint_, BattleArt::getTexture("hand_1"));
}

// A hand strokes to and fro; its blade is blunt.
void LineSkillEff::updateHint() {
    if (isTouched_ || frame_ < HINT_AFTER) return;
    const int step = (frame_ - HINT_AFTER) * 5 / 3 % (2 * HINT_STEPS);
    const int way = step <= HINT_STEPS ? step : 2 * HINT_STEPS - step;
    const float left = (Global::sceneWidth() - HINT_WIDTH) / 2;
    const kit::Point at = {left + HINT_WIDTH * way / HINT_STEPS, HINT_Y};
    if (!hint_) {
        addHint();
        startStroke(at);
    }
    move(at);
    const auto& hand = hint_->children().back();
    hand->x = at.x + 40, hand->y = at.y + 44;
}

}  // namespace game
