#pragma once

#include <array>
#include <vector>

#include "game/replay/EntityFormationSoldier.h"
#include "game/replay/TurnReport.h"

namespace game {

class FormationUnits;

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

}  // namespace game
