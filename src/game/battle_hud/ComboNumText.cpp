#include "game/battle_hud/ComboNumText.h"

#include "game/core/BattleGlobal.h"
#include "game/figures/BattleArt.h"
#include "kit/display/Tween.h"

namespace game {
namespace {

struct ComboLook {
    std::string_view word;
    const char* font;
    float size, y;
};
constexpr ComboLook LOOKS[] = {{"Hits", "num8", 58, -9}, {"Hits2", "num4", 72, -5}};
constexpr float NUMBER_WIDTH = 200, GAP = 5, JUMP = 18;

}  // namespace

ComboNumText::ComboNumText(Kind kind) {
    const ComboLook& look = LOOKS[kind];
    add<kit::Image>(BattleArt::getTexture(look.word));
    number_ = add<kit::TextField>(
        "", kit::TextFormat{.font = look.font, .size = look.size, .colour = kit::WHITE, .align = kit::Align::Right});
    number_->setBox(NUMBER_WIDTH, {});
    number_->pivotX = NUMBER_WIDTH, number_->pivotY = look.size / 2;
    number_->x = -GAP;
    number_->y = restY_ = look.y + look.size / 2;
    touchable = visible = false;
}

void ComboNumText::count() {
    visible = ++combo_ > 1;
    number_->setText(std::to_string(combo_));
}

void ComboNumText::hitArrow() {
    count();
    frame_ = 1;
    if (!visible) return;
    number_->scaleX = number_->scaleY = 1.5F;
    number_->opacity = 0;
    kit::animate(number_, {.scaleX = 1, .scaleY = 1, .opacity = 1}, {.seconds = 0.5});
}

void ComboNumText::hitSweep() {
    count();
    number_->y = restY_ + JUMP;
    kit::animate(number_, {.y = restY_}, {.seconds = 0.2});
}

void ComboNumText::update() {
    if (frame_ == 0 || ++frame_ <= BattleGlobal::COMBO_TIMELENGTH) return;
    visible = false;
    combo_ = frame_ = 0;
}

}  // namespace game
