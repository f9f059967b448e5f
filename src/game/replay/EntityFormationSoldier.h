#pragma once

#include "game/battle/EntityBossNew.h"

namespace game {

class FormationUnits;
class TurnFormationGroupData;

// A figure of a replayed battle, soldier or general. It closes up to the front by itself, and strikes when the report
// says so.
class EntityFormationSoldier : public EntityBossNew {
public:
    struct Model : PlayMainGenVo {
        Model() { speed = BattleGlobal::SPEED; }
        int pos = 0, row = 0;
    };
    EntityFormationSoldier(FormationUnits& world, const Model& model);

    const int formationId, row;               // his position in the formation, and his row from the back of the scene
    const int HorseType;                      // −1: on foot
    TurnFormationGroupData* group = nullptr;  // null once he has fallen
    bool isGeneral() const { return isGen == BattleGlobal::TANKTWO; }

    void turnUpdate();
    void viewUpdate();
    void turnAttack(int type, Handle target = {});
    void hitMe(int at, const EntityWeapon& weapon) override;
    void skillFire(int) override {}  // the report has its own time for it

    int turnAttType = 0;
    Handle turnAttTarget;  // at whom he shoots; none: into the air

protected:
    void strike() override;
    int STIFF_ATT() const override { return blow().frames; }

private:
    bool stepTurn();
    bool turnMoveCheck();
    void endSwing();

    FormationUnits& world_;
};

}  // namespace game
