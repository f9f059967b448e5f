#include "game/battle_hud/PressLook.h"

#include "kit/controls/Tap.h"
#include "kit/display/Tween.h"

namespace game {
namespace {

void scaleTo(kit::DisplayObject& button, float scale, kit::Ease ease) {
    kit::animate(button.shared_from_this(), {.scaleX = scale, .scaleY = scale}, {.seconds = 0.2, .ease = ease});
}

}  // namespace

void press(kit::DisplayObject& button) {
    scaleTo(button, PressLook().pressed, kit::Ease::QuintOut);
}

void makePressable(kit::DisplayObject& button, PressLook look) {
    button.onTouch(button.life(), [&button, look = std::move(look), tap = kit::Tap()](const kit::Touch& touch) mutable {
        const bool wasDown = tap.isDown();
        if (touch.phase == kit::TouchPhase::Began && !look.mayPress()) return;
        const bool isTapped = tap.ended(touch, button);
        if (!wasDown && !tap.isDown()) return;
        touch.stopped = true;
        if (!wasDown) return scaleTo(button, look.pressed, kit::Ease::QuintOut);
        if (tap.isDown()) return;
        scaleTo(button, look.rest, kit::Ease::BackOut);
        if (isTapped) look.onRelease();
    });
}

}  // namespace game
