// What lies on the field, and who takes it.
#include <cmath>

#include "game/battle/GameUnits.h"

namespace game {
namespace {

constexpr double REACH = 88, FLIGHT_SPEED = 30, TAKEN_RISE = 260;
constexpr int FAR_DROP_MS = 1000;  // until one is taken that lies where nobody can walk

bool isSilver(const EntityProps& drop) {
    return drop.mode == EntityProps::SILVER;
}

}  // namespace

void GameUnits::createGold(const EntitySoldier& from, int num, int type, int rate) {
    // One roll decides for the whole batch, so either all `num` drops appear or none.
    if (field.random(100) > rate) return;
    const bool isChest = type == EntityProps::CHEST;
    for (int i = 0; i < num; ++i) {
        // The same `r` sets height and distance, so a drop that flies farther also rises higher.
        // With r = 0.5, food rises 180 and lands at fromX + 180, fromY + 240; a chest lands at
        // fromX + 260, fromY + 212.
        const double r = field.chance();
        EntityProps& drop = drops.add(particles->make<EntityProps>(BattleGlobal::ENTITYNAME_PROPS));
        drop.mode = type;
        drop.blood_type = field.setup.foodLv;
        drop.collisionWidth = drop.collisionHeight = REACH;
        drop.fromX = from.posX - 50;
        drop.fromY = from.posY - 230;
        drop.rise = 150 + static_cast<int>(60 * r);
        drop.posX = drop.fromX + 2 * (40 + static_cast<int>((isChest ? 180 : 100) * r));
        drop.posY = drop.fromY + (isChest ? 168 + static_cast<int>(88 * r) : 200 + static_cast<int>(80 * r));
    }
}

void GameUnits::updateProps() {
    for (EntityProps& drop : drops)
        if (!updateProp(drop)) drops.remove(drop);
}

bool GameUnits::updateProp(EntityProps& drop) {
    const int step = ++drop.viewStep;
    switch (drop.state) {
        case EntityProps::POPPING:
            if (step < EntityProps::ARC + EntityProps::FALL) return true;
            drop.enter(EntityProps::LYING);
            // EntityTankTwo::update stops the player's generals at X_MAX_TANK, so a timer takes
            // what lies from there on. It keeps a handle instead of a reference because the drop
            // may be gone when it fires.
            if (drop.posX >= BattleGlobal::X_MAX_TANK)
                field.later(FAR_DROP_MS, [this, handle = drop.handle] {
                    if (EntityProps* far = drops.find(handle)) take(*far, lanes.objFrontSide0);
                });
            return true;
        case EntityProps::LYING:
            if (takerOf(drop)) take(drop);
            // Only a chest ends by time, after 200 frames of lying. For silver and food the count
            // runs on below zero without effect.
            if (--drop.lifeCount == 0 && drop.mode == EntityProps::CHEST) drop.enter(EntityProps::FADING);
            return true;
        case EntityProps::TAKEN:
            // While food rises, each frame in which a general touches it chooses the receiver
            // anew, so it follows the latest wounds.
            if (!isSilver(drop) && takerOf(drop)) drop.receiver = receiverOf(drop);
            if (step < EntityProps::RISE + EntityProps::GROW + (isSilver(drop) ? 0 : EntityProps::VANISH)) return true;
            if (isSilver(drop)) {
                drop.enter(EntityProps::FLYING);
                return true;
            }
            // The receiver is looked up again because he may have fallen or vanished during the 30
            // frames since the food was taken.
            if (EntitySoldier* unit = fighters.find(drop.receiver); unit && unit->HP > 0)
                heal(*unit, BloodArray(drop.blood_type));
            return false;
        case EntityProps::FLYING:
            return step < drop.flight;
        case EntityProps::FADING:
            return step < EntityProps::SWING + EntityProps::FADE;
    }
    return false;
}

// Any of the player's generals takes food, the foremost takes silver. Nobody takes the rest.
const EntitySoldier* GameUnits::takerOf(const EntityProps& drop) const {
    if (drop.mode >= EntityProps::CHEST) return nullptr;
    if (isSilver(drop))
        return lanes.objFrontSide0 && lanes.objFrontSide0->collision2(drop) ? lanes.objFrontSide0 : nullptr;
    for (const EntityTankTwo* general : playGenArr)
        if (general->valid() && general->collision2(drop)) return general;
    return nullptr;
}

// Food goes to whom the greatest share of his life is missing.
Handle GameUnits::receiverOf(const EntityProps& drop) const {
    const EntitySoldier* weakest = nullptr;
    const auto share = [](const EntitySoldier& unit) { return static_cast<double>(unit.HP) / unit.HpMax; };
    // Shares count, not points: 300 of 1000 (0.3) goes before 200 of 400 (0.5). On a tie the
    // earlier one in playGenArr keeps his place.
    for (const EntityTankTwo* general : playGenArr)
        if (general->valid() && general->HP < general->HpMax && (!weakest || share(*general) < share(*weakest)))
            weakest = general;
    if (weakest) return weakest->handle;
    return drop.receiver || !lanes.objFrontSide0 ? drop.receiver : lanes.objFrontSide0->handle;
}

void GameUnits::take(EntityProps& drop, const EntitySoldier* receiver) {
    // This check also makes the delayed call from updateProp harmless when somebody has picked the
    // drop up meanwhile.
    if (drop.state != EntityProps::LYING || drop.mode >= EntityProps::CHEST) return;
    if (isSilver(drop))
        field.log("点击捡取银子，银子位置：{0}", drop.posX);
    else
        drop.receiver = receiver ? receiver->handle : receiverOf(drop);
    // Measured from the height to which the drop rises. 400 across and 300 down make 500 pixels,
    // so 16 + 1 = 17 frames; the added one keeps the flight from being zero.
    drop.flight = static_cast<int>(std::hypot(drop.posX - field.MAPX, drop.posY - TAKEN_RISE) / FLIGHT_SPEED) + 1;
    drop.enter(EntityProps::TAKEN);
}

}  // namespace game
