#pragma once

#include <cstdint>
#include <map>
#include <vector>

#include "game/battle/Demiurge.h"
#include "game/battle/GameUnits.h"
#include "game/battle/KuangZhan.h"
#include "game/battle/SkillstatusBar.h"
#include "kit/base/Value.h"

namespace game {

// One battle of the lanes, without pictures. A setup gives the same battle on every machine, if the player does the
// same.
//
//     BattleContext battle(setup);
//     while (!battle.isReported()) {
//         if (battle.bar().skill800.isOk) battle.skilling();
//         battle.step();                                            // a thirtieth of a second
//         for (const EntitySoldier& unit : battle.units().fighters) …  // draw
//         for (const BattleEvent& event : battle.events()) …           // show and play what happened
//     }
class BattleContext {
public:
    explicit BattleContext(ZovadIzizData setup);  // with at least one general of the player
    BattleContext(const BattleContext&) = delete;
    BattleContext& operator=(const BattleContext&) = delete;

    void step();

    const std::vector<BattleEvent>& events() const { return events_; }  // since the step before the last
    const BattleField& field() const { return field_; }                 // state, result, and the view's left edge
    const GameUnits& units() const { return units_; }
    const SkillstatusBar& bar() const { return bar_; }
    const CArrowProgressBar& arrow() const { return arrow_; }
    const KuangZhan& swipe() const { return swipe_; }
    const TimeLine& timeLine() const { return demiurge_.timeLine; }
    // Where the field is drawn: it shakes, and moves for the swipe.
    ScenePoint world() const { return {swipe_.world.x + shake_.x, swipe_.world.y + shake_.y}; }

    // What the player does. It says whether it was possible.
    bool tap(ScenePoint at);  // takes a drop, or lets an arrow fall
    bool skilling();          // the leader's great skill
    bool assistSkill(std::size_t button);
    bool petSkilling(int gId, int pet);  // of a button that has nothing but this pet
    void stroke(ScenePoint from, ScenePoint to) { swipe_.stroke(from, to); }  // while swipe().phase is WINDOW
    void steer(int way, int line);  // the general whom he leads himself, if any: see EntityTank
    bool hpItemUse();
    int hpPrice() const;  // the ingots that it takes now; 0: an item, or nothing
    void concede();
    void wakeTank(int price);                               // the fallen leader comes back, for ingots
    void leadBy(int gId, int price);                        // another general leads, for silver
    int bombTotalMoney() const { return bombTotalMoney_; }  // silver spent on leaders

    // The end, as the server wants to know it.
    bool isReported() const { return isSend_; }
    kit::Value::List halvexOver() const;  // the arguments of its message
    int killNum() const { return killNum_; }
    const std::map<int, int>& foodDic() const { return foodDic_; }  // healing items used, by type: still in the bag
    int hpMoney() const { return hpMoney_; }                        // ingots spent on healing: still in the purse
    std::uint64_t digest() const;                                   // of all that counts

private:
    void begin();
    void fight();
    void slowDown();
    void updataUnits();
    void updataShakeEffect();
    void lookBeyond();
    void decide(int result);
    void killed(const EntitySoldier& fallen, int gId);
    void lost(EntityTankTwo& fallen);
    bool shoot(ScenePoint at);
    bool canCast(const SkillButton& button) const;
    EntityTankTwo* casterOf(int gId) const;  // null: he fell, or never was there
    void cast(SkillButton& button, EntityTankTwo& caster);
    EntityTankTwo* weakest() const;  // null: nobody lacks life
    int payHpItem(int missing);

    BattleField field_;
    GameUnits units_;
    Demiurge demiurge_;
    SkillstatusBar bar_;
    CArrowProgressBar arrow_;
    KuangZhan swipe_;
    std::vector<BattleEvent> events_;

    int frameCount_ = 0, overCount_ = 0;  // of the slow end
    int screenStep_ = 0;
    ScenePoint shake_;
    double beyond_ = 0;  // the view, where the map ends
    int killNum_ = 0, npcGenKillerGid_ = 0, hpMoney_ = 0, bombTotalMoney_ = 0;
    std::map<int, int> foodDic_;
    bool isSend_ = false;
};

}  // namespace game
