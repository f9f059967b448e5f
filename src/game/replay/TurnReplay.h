#pragma once

#include <deque>

#include "game/replay/FormationUnits.h"

namespace game {

// Shows a battle that the server has fought, without its pictures. It always ends: what was lost on the way or doesn't
// fit changes how it looks, not who wins.
//
//     TurnReplay replay(report, setup);
//     while (!replay.isOver()) {
//         replay.step();                                                // a thirtieth of a second
//         for (const BattleEvent& event : replay.events()) …            // show and play what happened
//     }
//
// Of a battle that is being fought (`isOnLine`), next() brings a further player, play() the rounds as they come, and
// end() the result.
class TurnReplay {
public:
    explicit TurnReplay(TurnReport report, ZovadIzizData setup = {});

    void next(const TurnReport& player);
    void play(const std::vector<TurnAction>& round);
    void end(int result);  // a TurnReport::Result

    void step();
    bool isDecided() const { return gameClean_; }       // a side is gone for good
    bool isOver() const { return isOver_; }             // … and its result can be shown
    bool isStuck() const { return idle_ >= PATIENCE; }  // nothing more comes: the player may leave
    bool isArmyIn() const { return isArmyIn_; }         // they still march in
    int result() const;                                 // as it stands: a TurnReport::Result

    const std::vector<BattleEvent>& events() const { return events_; }  // since the step before the last
    const TurnReport& report() const { return report_; }
    std::size_t warSeq() const { return warSeq_; }
    const TurnFight& fight() const { return report_.fights[warSeq_]; }  // the one that is shown
    const FormationUnits& world() const { return units_; }
    FormationUnits& world() { return units_; }

private:
    static constexpr int PATIENCE = 450;  // frames

    void armyIn(int side);
    void comeIn();
    void handOver();
    void decide();
    int beaten() const;
    bool isLastFight() const { return warSeq_ + 1 == report_.fights.size(); }

    TurnReport report_;
    FormationUnits units_;
    std::deque<TurnAction> waiting_;
    std::vector<BattleEvent> events_;
    std::size_t warSeq_ = 0;
    bool isArmyIn_ = true, gameClean_ = false, isOver_ = false;
    int idle_ = 0;  // frames without anything to show
};

}  // namespace game
