/*
 * Shows a number, or the picture for a miss, and moves it by formulas of its age alone. The
 * constructor fixes the start and draws the random drift and height once, so `show` can work out
 * the whole pose from them at each call.
 */
#include "game/battle_scene/EntityEffectNumText.h"

#include <cmath>
#include <random>

#include "game/assets/CCAssets.h"
#include "game/rules/MathUtils.h"
#include "kit/display/Image.h"
#include "kit/display/TextField.h"

namespace game {
namespace {

constexpr float BOX = 200, SIZE = 16;

struct Writing {
    std::string_view font;
    kit::Colour colour;
    double life;
};
// Indexed by `Look`, so the rows have to keep the order of that enum. A miss uses only the life of
// its row, as it is drawn from a picture.
constexpr Writing WRITINGS[] = {
    {"num3", kit::WHITE, 30}, {"num1", kit::WHITE, 30}, {"num3", 0x00FF00, 60}, {"", 0, 30}};

double drawn(double from, double more) {
    return from + std::uniform_real_distribution<>(0, more)(MathUtils::dice());
}

}  // namespace

EntityEffectNumText::EntityEffectNumText(Look look, int amount, double x, double y, bool driftsRight)
    : PassingView(WRITINGS[look].life),
      look_(look),
      x_(x),
      y_(y),
      drift_(drawn(2.478, 4) * (driftsRight ? 1 : -1)),
      height_(look == MISS ? drawn(20, 30) : drawn(14.492, 10)) {
    touchable = false;
    if (look == MISS) {
        const AtlasPtr atlas = CCAssets::instance().getAtlasCopy(CCpath(AssetsConstant::STATUSBAR));
        const auto image = add<kit::Image>(atlas ? atlas->texture("miss") : nullptr);
        // Centred on its own origin, so that scaling does not shift it.
        image->x = -image->width() / 2, image->y = -image->height() / 2;
        x_ -= 40;
        return;
    }
    if (look == CRITICAL) x_ += driftsRight ? 100 : 50;
    if (look == HEAL) y_ -= 50;
    const Writing& writing = WRITINGS[look];
    const auto text = add<kit::TextField>(
        (look == HEAL ? "+" : "") + std::to_string(amount),
        kit::TextFormat{
            .font = std::string(writing.font), .size = SIZE, .colour = writing.colour, .align = kit::Align::Centre});
    text->setBox(BOX, {});
    text->x = -BOX / 2, text->y = -SIZE / 2;
}

void EntityEffectNumText::show(double age) {
    double size = 1, light = 1, right = 0, up = 0;
    switch (look_) {
        case PLAIN:  // thrown up, it falls again and shrinks
            right = drift_ * age;
            // With a height of 20 it is at its top of 100 at age 10, back at its start at 20 and
            // below it afterwards. It has faded out by age 21.5, within its life of 30.
            up = (height_ - age) * age;
            size = 1.6 - 0.035 * age;
            light = 1 - 0.08 * (age - 9);
            break;
        case CRITICAL:  // springs up and stands
            up = along({0, 5, 15, 30, 50, 75, 75, 75, 75, 76, 77, 77, 78, 79, 80}, age);
            size = along({1, 1.06, 1.18, 1.36, 1.6, 1.9, 1.78, 1.64, 1.48}, age);
            light = 1 - 0.07 * (age - 12);
            break;
        case HEAL:
            up = age;
            size = 1.5;
            // The least of three: it brightens to 0.8 by age 8, holds that until 48 and is gone at
            // 56.
            light = std::min({0.1 * age, 0.8, 0.8 - 0.1 * (age - 48)});
            break;
        case MISS:
            size = 0.75;  // in a crowd there are many, and names behind them
            // Fast at first, then ever slower towards 1.5 times the height: with 20 it has risen
            // 12 of 30 at age 1.
            up = 1.5 * height_ * (1 - std::pow(0.6, age));
            light = 1 - 0.07 * (age - 18);
            break;
    }
    x = static_cast<float>(x_ + right);
    y = static_cast<float>(y_ - up);
    scaleX = scaleY = static_cast<float>(size);
    // The fading formulas start above 1 and may end below 0; the clamp makes of that a time at
    // full light and one unseen.
    opacity = static_cast<float>(std::clamp(light, 0.0, 1.0));
}

}  // namespace game
