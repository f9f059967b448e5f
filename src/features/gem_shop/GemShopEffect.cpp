#include "features/gem_shop/GemShopEffect.h"

#include <cmath>
#include <numbers>

#include "game/sheets/ItemCard.h"
#include "game/sheets/Sheet.h"
#include "game/sheets/SheetFile.h"
#include "kit/base/Scheduler.h"
#include "kit/display/Image.h"
#include "kit/display/Stage.h"
#include "kit/display/Tween.h"

namespace game {
namespace {

constexpr float TURN = 2 * std::numbers::pi_v<float>;
constexpr double BURST = 0.5, APPEAR = 0.2;  // seconds
constexpr std::size_t GROUND = 2;            // pictures behind all
constexpr kit::Point FIRST = {428, 250};     // where each of ten appears

void later(const kit::Scope& show, double seconds, std::function<void()> call) {
    kit::Scheduler::current().delayedCall(show, seconds, std::move(call));
}

}  // namespace

void GemShopEffect::clear() {
    show_.end();
    removeAll();
    touchable = false;
}

std::shared_ptr<kit::Image> GemShopEffect::addGlow(float x, float y) {
    const auto glow = kit::centred(add<kit::Image>(SheetFile::picture("SKILL_HALL:dazzle")));
    glow->x = x, glow->y = y;
    glow->blend = kit::Blend::Add;
    glow->scaleX = glow->scaleY = glow->opacity = 0.1F;
    return glow;
}

void GemShopEffect::showOne(int type) {
    constexpr float X = 475, Y = 320;
    clear();
    const auto glow = addGlow(X, Y);
    const auto gem = kit::centred(add<kit::Image>(SheetFile::picture(ItemCard::ofType(type)["picture"].text())));
    gem->x = X, gem->y = Y;
    gem->scaleX = gem->scaleY = gem->opacity = 0.4F;
    kit::animate(gem, {.scaleX = 1, .scaleY = 1, .rotation = TURN, .opacity = 1}, {.seconds = 0.3});
    kit::animate(glow, {.scaleX = 2, .scaleY = 2, .rotation = 2 * TURN, .opacity = 0.8F},
                 {.seconds = BURST, .ease = kit::Ease::SineOut});
    later(show_, BURST, [glow] { kit::animate(glow, {.opacity = 0.2F}, {.seconds = 0.5}); });
    later(show_, BURST + 0.8, [this] { clear(); });
}

void GemShopEffect::showTen(const std::vector<int>& types) {
    constexpr double LOOK = 2;
    clear();
    touchable = true;  // what it covers can't be tapped
    Sheet(*this, SheetFile::items("workshops/drawn-ground"));
    double now = 0;
    for (std::size_t i = 0; i < types.size(); ++i) now = bring(types[i], static_cast<int>(i), now);
    later(show_, now + LOOK, [this] {
        if (stage()) stage()->letGo(*parent());  // a finger on its way aimed at a gem
        clear();
    });
}

double GemShopEffect::bring(int type, int place, double at) {
    const auto column = static_cast<float>(place % 5), row = static_cast<float>(place / 5);
    const kit::Point cell = {28 + 200 * column, 170 + 160 * row};
    const double flight = 0.3 + 0.1 * std::hypot(cell.x - FIRST.x, cell.y - FIRST.y) / 150;
    later(show_, at, [this] {
        const auto glow = addGlow(FIRST.x + 50, FIRST.y + 50);
        moveTo(*glow, GROUND);  // behind the gems that lie there
        kit::animate(
            glow, {.scaleX = 2, .scaleY = 2, .rotation = TURN / 2, .opacity = 0.8F},
            {.seconds = BURST, .ease = kit::Ease::SineOut, .onEnd = [glow = glow.get()] { glow->removeFromParent(); }});
    });
    later(show_, at + BURST, [this, type, cell, flight] {
        const auto gem = add<kit::Sprite>();
        Sheet(*gem, SheetFile::items("workshops/drawn-gem")).fill(ItemCard::ofType(type));
        gem->x = FIRST.x, gem->y = FIRST.y, gem->opacity = 0;
        kit::animate(gem, {.opacity = 1}, {.seconds = APPEAR});
        kit::animate(gem, {.x = cell.x, .y = cell.y}, {.seconds = flight, .ease = kit::Ease::SineOut, .delay = APPEAR});
    });
    return at + BURST + APPEAR + flight;
}

}  // namespace game
