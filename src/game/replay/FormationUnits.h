#pragma once

#include <array>
#include <functional>
#include <map>
#include <vector>

#include "game/replay/EntityFormationSoldier.h"
#include "game/replay/TurnField.h"

namespace game {

// A general with his soldiers: one position of a formation. The server counts its life in one sum, the figures carry it
// one by one. The soldiers fall first, the general last.
class TurnFormationGroupData {
public:
    static constexpr int ROWS = 4;
    struct Share {
        EntityFormationSoldier* unit;
        int damage;
    };

    TurnFormationGroupData(FormationUnits& units, int side, int formationId)
        : side(side), formationId(formationId), units_(units) {}

    const int side, formationId;
    std::vector<EntityFormationSoldier*> arrSoldier;  // who live
    EntityFormationSoldier* gen = nullptr;            // null once he has fallen
    int hitTimes = 0;                                 // actions against them

    void addMember(EntityFormationSoldier& unit);
    std::vector<Share> countDamage(int sumDamage) const;  // whom a blow reaches; the last may feel nothing of it
    using Aims = std::array<std::vector<EntityFormationSoldier*>, ROWS>;  // of the shooters in each row
    Aims getBombHitUnit(int sumDamage) const;                             // those, and one behind them
    int checkHp(int serverHp);  // heals them up to it; gives what they have too much
    void reduceMember(EntityFormationSoldier& unit);
    void clearData();

private:
    void recover(int sumHp);

    FormationUnits& units_;
};

// Makes figures of a side's records: three blocks stand on the field, the others come when one has fallen.
class TurnFormationDemiurge {
public:
    explicit TurnFormationDemiurge(FormationUnits& units) : units_(units) {}

    // How a soldier of the record looks, and who leads them.
    static std::array<EntityFormationSoldier::Model, 2> modelsOf(const TurnUnit& record);

    void setData(int side, const std::vector<TurnUnit>& records);
    void addFormation(int side);           // the next one that waits, if any
    void addFormation(int side, int pos);  // this one
    void addArmy(const TurnUnit& record);  // a general alone, to a position of his own
    bool isWaiting(int side, int pos) const;
    void clear(int side) { reserves_[side].clear(); }

private:
    struct Ground {
        double soldiers, general;  // x of the first column, x of the general
        bool isReserve;
    };
    void place(int side, const TurnUnit& record, const Ground& ground);

    FormationUnits& units_;
    std::array<std::vector<TurnUnit>, 2> reserves_;
};

// The field of a replayed battle: the figures, weapons and effects of any battle, by the rules of formations. Blocks
// close up to the middle, act one at a time, and lose what the server says.
class FormationUnits : public TurnField {
public:
    using TurnField::TurnField;

    static constexpr double middlePos = BattleGlobal::MAP_W / 2.0;  // x of the middle of the view
    std::array<int, 2> sum{};  // the life of each side, with those who wait; 0: nobody is left
    int formationBusy = 0;     // frames until the next action may begin
    Handle actor;              // who leads the block that acts, until its blow has landed

    static constexpr double ROW_BACK = 25;  // each row stands so much further out than the one behind it
    static double way(int side) { return side == 0 ? 1 : -1; }  // towards the enemy

    void layOut(int side, const std::vector<TurnUnit>& records);           // in place of who stood there
    void beat(int side);                                                   // all of them fall
    void addArmy(const TurnUnit& general) { demiurge_.addArmy(general); }  // whom the player calls in
    std::function<void(const EntityFormationSoldier&)> generalFell = [](const EntityFormationSoldier&) {};

    bool formationMoveCheck();                // a frame of marching in; whether somebody still moves
    bool formationUpdate(bool isLastReport);  // a frame of the battle; whether an action waits for its time
    void forgetAction() { turnCacheData_.reset(); }
    bool isQuiet() const { return !turnCacheData_ && formationBusy == 0; }

    // For the figures, their blocks, and who lays them out.
    void createFormationEnemy(const EntityFormationSoldier::Model& model);
    void recoverFormationEnemy(const EntityFormationSoldier::Model& model);  // to a block that stands there
    void createNextFormation(int side);
    std::vector<double> getArrFormationFrontPos(int side, int block) const;  // x by row; empty: no such block
    std::vector<int> getPosArrInFormation(int side, int pos, const std::vector<double>& front) const;  // its cells
    bool turnCheckMoveFront(const EntityFormationSoldier& unit) const;  // he may take a step
    bool leadsFront(const EntityFormationSoldier& general) const;
    void formationReleaseAtt(EntityFormationSoldier& unit);
    void fall(EntityFormationSoldier& unit);

private:
    using Group = TurnFormationGroupData;
    using Row = std::array<const EntityFormationSoldier*, Group::ROWS>;
    struct Pace {
        int lands = 500, busy = 18;  // ms, frames
    };

    EntityFormationSoldier& enter(const EntityFormationSoldier::Model& model);
    void updateUnits();
    void findLeaders();
    Group* group(int side, int pos);
    int getNumFrontFormation(int side, int pos) const;
    int getFirstFormationColNum(int side) const;
    bool turnIsCanAttack(int side) const;

    void formationAttackByCacheData(bool isLastReport);
    bool mayStart(const TurnAction& action);
    bool callsIn(int side, int pos);
    void start(TurnAction& action);
    Pace blow(const Group& from, const Group* to, int damage);
    Pace skill(int type, EntityFormationSoldier& general, EntityWeapon& blade);
    void land(const EntityWeapon& blade, int pos, int damage);
    void arrive(const EntityWeapon& shot, EntitySoldier& aim) override;

    std::array<std::map<int, Group>, 2> dictFormation_;  // also who has fallen
    std::array<std::vector<Row>, 2> leaders_;            // of each living block, the foremost first
    std::array<Row, 2> lastMen_{};                       // of the first block
    int waited_ = 0;                                     // frames that the action has been due
    bool isMoving_ = false;
    TurnFormationDemiurge demiurge_{*this};
};

}  // namespace game
