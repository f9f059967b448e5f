#pragma once

#include <array>
#include <vector>

#include "game/battle/EntityBossNew.h"

namespace game {

struct BattleField;

// Who stands where: all fighters from left to right, the same by lane, and the player's generals by row. Fighters ask
// here whether to walk, to strike or to change the lane.
class Lanes {
public:
    using List = std::vector<EntitySoldier*>;  // holes where somebody left during the frame

    explicit Lanes(const BattleField& field) : field_(field) {}

    void add(EntitySoldier& unit);
    void remove(const EntitySoldier& unit);
    void sort();         // as each frame begins
    void findLeaders();  // when all who move by blows have moved
    const List& all() const { return all_; }
    const List& line(int number) const { return lines_[number]; }

    EntitySoldier* objFrontEnemy = nullptr;  // the foremost of both sides, if any
    EntitySoldier* objFrontSide0 = nullptr;

    bool checkFight(const EntitySoldier& unit, bool closeFight = false) const;  // somebody is within reach
    bool checkFightInLine(const EntitySoldier& unit) const;                     // … in his lane
    const EntitySoldier* getEnemy(const EntitySoldier& unit) const;             // the nearest ahead
    static List enemiesAhead(const EntitySoldier& unit, const List& list, double reach);
    bool isLineLeader(const EntitySoldier& unit) const { return leader(unit.side, unit.currentLine) == &unit; }
    const EntitySoldier* leader(int side, int line) const { return leaders_[side][line]; }  // of the player's soldiers
    bool checkGapInFrontLeft(const EntitySoldier& unit) const;                              // an enemy may walk on
    bool checkGapInFrontRight(const EntitySoldier& unit) const;  // … a soldier of the player
    void changeLine(EntitySoldier& unit, int line);

    static constexpr int NO_LINE = 99999;
    int getSoliderChangeLine(const EntitySoldier& soldier) const;

    // The player's generals, in front those who fight hand to hand.
    void addGeneral(EntityTankTwo& general);
    void removeGeneral(const EntityTankTwo& general);
    bool checkDirTwoWalkFront(const EntityTankTwo& general) const;
    bool checkInDirectTwoWalkFront(const EntityTankTwo& general) const;
    bool checkEnemysInLine(const EntityTankTwo& general) const;
    int getTwoDestLine(const EntityTankTwo& general) const;
    double getAddTwoY(int attType) const;  // where one who comes later stands
    bool isTwoChangingLine = false, hasSoldier0ChangeLine = false, hasSoldier1ChangeLine = false;  // one at a time

    // From left to right, those on the screen alone.
    List findLiveEnemy(int num, int side, std::string_view isGen = {}) const;
    int findScreenEnemy() const;               // the middle of the enemies there, or −1
    const EntitySoldier* findEnemy(int side);  // one after the other

private:
    using Row = std::vector<EntityTankTwo*>;  // the foremost first
    std::array<Row, 3>& rowsOf(const EntityTankTwo& general) { return general.isDirect() ? arrDirTwo_ : arrInDirTwo_; }
    bool isFree(int line, double from, double to) const;
    bool mayWalkOn(const EntitySoldier& unit, const EntitySoldier* front, double margin, bool recursion = false) const;
    bool hasRoomAhead(const EntityTankTwo& general) const;
    const EntitySoldier* getNextMan(const EntitySoldier& unit) const;
    static EntitySoldier* enemyLeaderOf(const List& line);

    const BattleField& field_;
    List all_;
    std::array<List, 3> lines_;
    std::array<std::array<EntitySoldier*, 3>, 2> leaders_{};  // the foremost soldiers of the player, and enemies
    std::size_t lastEnemy_ = 0;
    std::array<Row, 3> arrDirTwo_, arrInDirTwo_;
};

}  // namespace game
