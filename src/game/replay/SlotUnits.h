#pragma once

#include <array>
#include <map>
#include <optional>
#include <vector>

#include "game/replay/EntityTurnSoldier.h"
#include "game/replay/TurnField.h"
#include "game/replay/TurnReport.h"

namespace game {

// Another way to show a battle that the server has fought: everybody stands on a place with a number, and each action
// is played by who stands there. No screen uses it yet.
class SlotUnits : public TurnField {
public:
    using TurnField::TurnField;

    void createTurnEnemy(const EntityTurnSoldier::Model& model);
    void removeTurnDieSoldier(int side);  // at once; 2: both

    bool turnMoveCheck();  // a frame of marching in; whether somebody still moves
    bool turnUpdate();     // a frame of the battle; whether an action waits for its time
    void turnAttack(TurnAction action) { turnCacheData_ = std::move(action); }

    // For the figures.
    EntityTurnSoldier* turnGetSoldierByPos(int side, int place);  // null: nobody
    bool turnCheckGapInFront(const EntityTurnSoldier& unit) const;
    void turnReleaseAtt(int type, EntityTurnSoldier& unit, const std::vector<int>& places,
                        const std::vector<int>& damage);

private:
    struct Busy {
        int busy = 0;      // frames
        bool def = false;  // he was struck, which keeps nobody from acting
        bool isActing() const { return busy > 0 && !def; }
    };
    struct Share {
        Handle unit;
        int damage;
    };
    using Shares = std::vector<Share>;

    void turnAttackByCacheData();
    void turnSetBusy(int type, const TurnAction& action);
    void createTurnBomb(EntityTurnSoldier& unit, const Share& share, double up = 0);
    void createTurnSword(const EntityTurnSoldier& unit, int type, const Shares& shares);
    void turnAddBlood(const Shares& shares);
    void hit(const EntityWeapon& weapon, const Share& share);
    void arrive(const EntityWeapon& shot, EntitySoldier& aim) override;
    void leave(EntitySoldier& unit);

    std::array<std::map<int, Busy>, 2> turnBusyDict_;
    int turnLastUpdateTime_ = 0;  // frames until the next action may begin; they pass only while one waits
    std::optional<TurnAction> turnCacheData_;
};

}  // namespace game
