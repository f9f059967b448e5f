#pragma once

#include <array>
#include <vector>

namespace game {

class EntityFormationSoldier;
class FormationUnits;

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
    // Whom shooters of each row may aim at: those, and one behind them.
    std::array<std::vector<EntityFormationSoldier*>, ROWS> getBombHitUnit(int sumDamage) const;
    int checkHp(int serverHp);  // heals them up to it; gives what they have too much
    void reduceMember(EntityFormationSoldier& unit);
    void clearData();

private:
    void recover(int sumHp);

    FormationUnits& units_;
};

}  // namespace game
