/*
 * Builds two mirrored panels, each with a life bar, a portrait over its inner end and the numbers
 * in plain writing. Life reaches the screen through setLife(), which passes it on to the bar's
 * fill and to the text only when it has changed. Messages are separate: one at a time, removed by
 * a timer.
 */
#include "game/battle_hud/StatusBar.h"

#include <algorithm>

#include "game/assets/UIAssets.h"
#include "game/battle_hud/NewResView.h"
#include "game/core/Global.h"
#include "game/figures/BattleArt.h"
#include "kit/base/Scheduler.h"
#include "kit/display/Tween.h"

namespace game {

// ---- who leads, and his life

HeadImage::HeadImage(int head, int level, bool isLeft) {
    constexpr kit::Rect LEVEL = {-2, 71, 60, 40};
    const auto portrait = add<kit::Sprite>();
    // Only this inner sprite is mirrored, so the level's digits stay readable.
    portrait->scaleX = isLeft ? 1.F : -1.F;
    face_ = portrait->add<kit::Image>(nullptr);
    portrait->add<kit::Image>(BattleArt::getTexture("head1"));
    level_ = add<kit::TextField>(
        "", kit::TextFormat{.size = 30, .colour = 0xFFF000, .bold = true, .align = kit::Align::Centre});
    level_->setOutline(kit::BLACK, 2);
    level_->setBox(LEVEL.width, LEVEL.height);
    // Mirrors the box by hand: at the left it spans -2 to 58, at the right -58 to 2.
    level_->x = isLeft ? LEVEL.x : -LEVEL.x - LEVEL.width;
    level_->y = LEVEL.y;
    changeTexture(head, level);
}

void HeadImage::changeTexture(int head, int level) {
    face_->setTexture(BattleArt::getTexture("head_" + std::to_string(head)));
    face_->fitTexture();
    level_->setText(std::to_string(level));
}

HPImage::HPImage() : full_(BattleArt::getTexture("hp2")), low_(BattleArt::getTexture("hp1")) {
    add<kit::Image>(BattleArt::getTexture("hpback1"));
    add<kit::Image>(BattleArt::getTexture("hpless1"));
    fill_ = add<kit::Image>(nullptr);
}

void HPImage::setMask(int hp, int hpMax) {
    constexpr float LEAST_FILL = 15;
    // Life above the maximum counts as full, and a maximum of 0 gives an empty bar instead of a
    // division by zero.
    const double part = hpMax > 0 ? std::min(static_cast<double>(hp) / hpMax, 1.0) : 0;
    const kit::TexturePtr& colour = part > 0.5 ? full_ : low_;
    // 864 of 1200 is 0.72, which fills 216 of a picture 300 wide. While there is a maximum the
    // fill never gets shorter than LEAST_FILL, not even at 0 life.
    const float length = hpMax > 0 ? std::max(static_cast<float>(colour->width() * part), LEAST_FILL) : 0;
    fill_->setTexture(colour->part({0, 0, length, colour->height()}));
    fill_->fitTexture();
}

// ---- the bar

StatusBar::StatusBar(Leader left, Leader right) : panels_{makePanel(LEFT, left), makePanel(RIGHT, right)} {}

// Runs while panels_ is still being initialised, so it must not touch panels_ or message_. The
// life bar is added before the head, which therefore covers its end.
StatusBar::Panel StatusBar::makePanel(Side side, Leader leader) {
    constexpr float HEAD_SCALE = 0.7F, HEAD_COVERS = 60;  // the life's bar goes on behind it
    const bool isLeft = side == LEFT;
    const float edge = BattleArt::getTexture("head1")->width() - HEAD_COVERS;
    Panel panel;
    panel.life = add<HPImage>();
    panel.life->x = isLeft ? edge : Global::sceneWidth() - edge;
    // Flipped, the right bar grows leftwards from its edge, so on both sides life drains towards
    // the portrait.
    panel.life->scaleX = isLeft ? 1.F : -1.F;
    panel.head = add<HeadImage>(leader.head, leader.level, isLeft);
    panel.head->x = isLeft ? 0 : Global::sceneWidth();
    panel.head->scaleX = panel.head->scaleY = HEAD_SCALE;
    const float width = panel.life->width();
    panel.numbers = add<kit::TextField>(
        "", kit::TextFormat{.size = 22, .colour = kit::WHITE, .bold = true, .align = kit::Align::Centre});
    panel.numbers->setOutline(kit::BLACK, 2);
    panel.numbers->setBox(width, {});
    // The text isn't flipped, so at the right its box has to start a whole width further left.
    panel.numbers->x = isLeft ? edge : Global::sceneWidth() - edge - width;
    return panel;
}

void StatusBar::setLife(Side side, int hp, int hpMax) {
    Panel& panel = panels_[side];
    // Spares a new texture and text when nothing changed, as with calls in every frame. The fields
    // start at -1, so a first life of 0 still gets written.
    if (panel.hp == hp && panel.hpMax == hpMax) return;
    panel.hp = hp, panel.hpMax = hpMax;
    panel.life->setMask(hp, hpMax);
    panel.numbers->setText(std::to_string(hp) + "/" + std::to_string(hpMax));
}

void StatusBar::showMessage(const std::string& text) {
    if (message_) return;
    message_ = add<kit::Sprite>();
    message_->touchable = false;
    const auto plate = message_->add<kit::SlicedImage>(UIAssets::getTexture("textBg"), kit::Rect{20, 12, 200, 12});
    const auto words = message_->add<kit::TextField>(text, kit::TextFormat{.size = 24, .colour = kit::WHITE});
    const kit::Rect size = words->textBounds();
    // Twice the margins of the words, 30 at each side and 7 above and below.
    plate->setWidth(size.width + 60), plate->setHeight(size.height + 14);
    words->x = 30, words->y = 7;
    message_->pivotX = plate->width() / 2;
    message_->x = Global::sceneWidth() / 2, message_->y = 100;
    kit::animate(message_, {.y = 50}, {.seconds = 3});
    // The message rises for 3 seconds and rests for 2 more. Only the reset lets showMessage()
    // accept another one.
    kit::Scheduler::current().delayedCall(life(), 5, [this] {
        message_->removeFromParent();
        message_.reset();
    });
}

void StatusBar::showPassText(std::string_view atlas) {
    add<NewResView>(atlas);
}

}  // namespace game
