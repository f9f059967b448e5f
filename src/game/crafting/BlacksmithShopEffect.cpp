/*
 * Plays a timed show round a fire: four pictures turn once about it and shrink into it, light
 * flares, and the result appears and sends out a growing, fading copy of itself.
 * showEffectReload() builds the stage and sets the timetable. The later steps and the tap hang on
 * the scope show_, so ending it drops them together. The pictures stay until the next show clears
 * them.
 */
#include "game/crafting/BlacksmithShopEffect.h"

#include <cmath>
#include <numbers>

#include "game/sheets/SheetFile.h"
#include "game/view/Dialog.h"
#include "kit/base/Scheduler.h"
#include "kit/display/Image.h"
#include "kit/display/Tween.h"

namespace game {
namespace {

constexpr float MIDDLE_Y = 280;  // of the fire
constexpr float AWAY = 199;      // from it to what circles

// When each thing begins, in seconds.
constexpr double TURN = 0.2, FALL = 1.2, RESULT = 1.4, SPREAD = 1.6, DONE = 1.8, LAST = 4.1;

std::shared_ptr<kit::Image> addCentred(kit::Sprite& holder, const kit::TexturePtr& picture, float x = 0, float y = 0) {
    const auto image = kit::centred(holder.add<kit::Image>(picture));
    image->x = x, image->y = y;
    return image;
}

}  // namespace

BlacksmithShopEffect::BlacksmithShopEffect() {
    x = Dialog::defaultWidth / 2, y = MIDDLE_Y;
}

void BlacksmithShopEffect::showEffect(const kit::TexturePtr& material, const kit::TexturePtr& result, Then then) {
    showEffectReload(material, result, nullptr, std::move(then));
}

// The callback of a show that is cut short is overwritten here and does not run. Without a used
// thing the result stays hidden until RESULT, and the material fills the whole ring.
void BlacksmithShopEffect::showEffectReload(const kit::TexturePtr& material, const kit::TexturePtr& kept,
                                            const kit::TexturePtr& used, Then then) {
    removeAll();
    show_.end();
    then_ = std::move(then);
    const auto lamp = addCentred(*this, SheetFile::picture("BUILDINGUI_STOVEGLOW:glow"));
    lamp->scaleX = lamp->scaleY = 1.9F, lamp->opacity = 0.45F;
    addCentred(*this, SheetFile::picture("BUILDINGUI_STOVEGLOW:stove"));
    const auto result = addCentred(*this, kept);
    result->visible = used != nullptr;
    circle(material, used ? used : material);
    flash();
    const auto at = [this](double seconds, auto call) {
        kit::Scheduler::current().delayedCall(show_, seconds, std::move(call));
    };
    at(RESULT, [this, result] { appear(result); });
    at(SPREAD, [this, kept] { spread(kept); });
    // It listens from the start: else the second of two quick taps would be meant for something else.
    onTap(show_, [this, done = kit::Scheduler::current().clock().ticks() + std::llround(DONE * 1000)] {
        if (kit::Scheduler::current().clock().ticks() >= done) end();
    });
    at(LAST, [this] { end(); });
}

// The ring's own origin lies at the centre of the fire, so one rotation carries the pictures about
// it, and scaling to zero at 1.2 s draws them in.
void BlacksmithShopEffect::circle(const kit::TexturePtr& material, const kit::TexturePtr& first) {
    const auto ring = add<kit::Sprite>();
    addCentred(*ring, first, -AWAY, 0);
    for (const auto& [x, y] : {std::pair{AWAY, 0.F}, {0.F, -AWAY}, {0.F, AWAY}}) addCentred(*ring, material, x, y);
    kit::animate(ring, {.rotation = 2 * std::numbers::pi_v<float>}, {.seconds = FALL - TURN, .delay = TURN});
    kit::animate(ring, {.scaleX = 0, .scaleY = 0}, {.seconds = 0.1, .delay = FALL});
}

// It brightens from 1.2 to 1.4 s and, played back once, is dark again at 1.6 s, when the copy
// starts to spread.
void BlacksmithShopEffect::flash() {
    const auto glow = addCentred(*this, SheetFile::picture("BUILDINGUI_STOVEGLOW:glow"));
    glow->scaleX = glow->scaleY = glow->opacity = 0;
    kit::animate(glow, {.scaleX = 2, .scaleY = 2, .opacity = 0.8F},
                 {.seconds = RESULT - FALL, .delay = FALL, .repeats = 1, .yoyo = true});
}

// The result was added before the ring and the glow, so it has to move to the top or the light
// would cover it.
void BlacksmithShopEffect::appear(const std::shared_ptr<kit::DisplayObject>& result) {
    moveTo(*result, count() - 1);
    result->visible = true;
    result->opacity = 0.3F;
    kit::animate(result, {.opacity = 1}, {.seconds = 0.6, .ease = kit::Ease::BounceOut});
}

void BlacksmithShopEffect::spread(const kit::TexturePtr& result) {
    const auto ghost = addCentred(*this, result);
    ghost->opacity = 0.7F;
    kit::animate(ghost, {.scaleX = 3.4F, .scaleY = 3.4F, .opacity = 0.2F},
                 {.seconds = DONE - SPREAD, .onEnd = [ghost = ghost.get()] { ghost->removeFromParent(); }});
}

// The callback is taken out before it runs, so it may start a new show whose own callback is then
// kept.
void BlacksmithShopEffect::end() {
    show_.end();
    if (const Then then = std::exchange(then_, {})) then();
}

}  // namespace game
