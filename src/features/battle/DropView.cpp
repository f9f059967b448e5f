// Silver, food and chests: how they spring out, lie there, and fly to whom they belong.
#include <algorithm>
#include <cmath>

#include "features/battle/GameWorld.h"
#include "kit/display/Tween.h"

namespace game {
namespace {

using kit::Ease;

constexpr double SPIN = 0.25, RISES_BY = 260, GROWN = 1.5, TAKEN = 120;
constexpr double FROM_BODY = 150, RISE_SHARE = 0.6;  // of what the rules give, which count with larger people

struct Kind {
    int mode;
    std::string_view picture, shadow;
    double shadowBelow;
};
constexpr Kind KINDS[] = {{EntityProps::SILVER, "gold", "gold_shadow", 20},
                          {EntityProps::FOOD, "food", "crystal_shadow", 26},
                          {EntityProps::CHEST, "chest", "chest_shadow", 37}};

double along(Ease ease, double part) {
    return kit::eased(ease, std::clamp(part, 0.0, 1.0));
}

Battleground::Thing popping(const EntityProps& drop, double step) {
    const double whole = EntityProps::ARC + EntityProps::FALL, arc = step / EntityProps::ARC;
    const double body = drop.fromY + FROM_BODY, top = body - drop.rise * RISE_SHARE;
    const double y =
        arc < 1 ? body + (top - body) * along(Ease::QuadOut, arc)
                : top + (drop.posY - top) * along(Ease::BounceOut, (step - EntityProps::ARC) / EntityProps::FALL);
    return {.x = drop.fromX + (drop.posX - drop.fromX) * std::min(step / whole, 1.0),
            .y = y,
            .turn = drop.mode == EntityProps::CHEST ? 0 : SPIN * (step - whole)};
}

Battleground::Thing fading(const EntityProps& drop, double step) {
    const double swing = EntityProps::SWING / 4.0, turn = std::fmod(step, 2 * swing) / swing;
    const double size = step < EntityProps::SWING ? 1 + 0.3 * (1 - std::abs(1 - turn)) : 1;
    return {.x = drop.posX,
            .y = drop.posY,
            .scale = size,
            .opacity = 1 - std::clamp((step - EntityProps::SWING) / EntityProps::FADE, 0.0, 1.0)};
}

Battleground::Thing taken(const EntityProps& drop, double step, const ViewManagerRole* receiver) {
    const double rise = along(Ease::QuintOut, step / EntityProps::RISE);
    const double grow = along(Ease::BounceOut, (step - EntityProps::RISE) / EntityProps::GROW);
    const double vanish = along(Ease::Linear, (step - EntityProps::RISE - EntityProps::GROW) / EntityProps::VANISH);
    Battleground::Thing thing{.x = drop.posX, .y = drop.posY - RISES_BY * rise, .scale = 1 + (GROWN - 1) * grow};
    if (!receiver) return thing;
    thing.x += (receiver->pose().x - drop.posX) * rise;
    thing.y = drop.posY + (receiver->pose().y - receiver->height() - TAKEN / 2 - drop.posY) * rise;
    thing.scale *= 1 - 0.9 * vanish;
    thing.opacity = 1 - vanish;
    return thing;
}

Battleground::Thing flying(const EntityProps& drop, double step, double left) {
    const double way = std::min(step / std::max(drop.flight, 1), 1.0);
    return {.x = drop.posX + (left - drop.posX) * way,
            .y = (drop.posY - RISES_BY) * (1 - way),
            .scale = std::max(GROWN - 0.05 * step, 0.8)};
}

}  // namespace

void GameWorld::showDrop(const EntityProps& drop, double part) {
    const Kind& kind = *std::ranges::find(KINDS, drop.mode, &Kind::mode);
    const double step = std::max(drop.viewStep - 1 + part, 0.0);
    Battleground::Thing thing{.x = drop.posX, .y = drop.posY};
    if (drop.state == EntityProps::POPPING) thing = popping(drop, step);
    if (drop.state == EntityProps::TAKEN) thing = taken(drop, step, view_->viewOf(drop.receiver).get());
    if (drop.state == EntityProps::FLYING) thing = flying(drop, step, ground_->left());
    if (drop.state == EntityProps::FADING) thing = fading(drop, step);
    thing.picture = kind.picture;
    thing.isOverPeople = drop.state == EntityProps::TAKEN || drop.state == EntityProps::FLYING;
    if (drop.state == EntityProps::LYING || drop.state == EntityProps::FADING)
        ground_->thing(
            {.picture = kind.shadow, .x = thing.x, .y = thing.y + kind.shadowBelow, .opacity = thing.opacity});
    ground_->thing(thing);
    constexpr int PASSED = 6;  // frames; whoever walks over it has taken it by then
    if (drop.mode == EntityProps::FOOD && drop.state == EntityProps::LYING && drop.viewStep > PASSED)
        ground_->label("点击拾取", drop.posX, drop.posY + 44, 0x00FF00);
}

}  // namespace game
