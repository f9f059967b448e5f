#pragma once

#include <memory>

#include "game/battle/BattleContext.h"
#include "game/battle_scene/UnitsView.h"
#include "game/view/BaseUI.h"

namespace game {

class BattleOverlay;

// A battle of the lanes as it is seen and played. It lets its BattleContext take a step thirty times a second, and
// shows what lies between two of them. The player's finger belongs to the overlay.
class GameWorld : public BaseUI {
public:
    explicit GameWorld(ZovadIzizData setup);

    int level() const { return setup_.currentKind; }
    bool isFirstVictory() const;                                   // over this level
    const BattleContext* battle() const { return battle_.get(); }  // null until its pictures are loaded
    void destroy() override;

protected:
    void construct() override;

private:
    bool isHeld() const;
    bool pass(double seconds);
    void step();
    void follow();
    void announceSkill();
    void count();
    void show(const BattleEvent& event);
    void showDrop(const EntityProps& drop, double part);
    void showAll(double part, double frames);  // of the way from the last step to this one
    Figure figureOf(const EntitySoldier& unit) const;

    ZovadIzizData setup_;
    std::unique_ptr<BattleContext> battle_;
    std::shared_ptr<Battleground> ground_;
    std::shared_ptr<BattleOverlay> overlay_;
    std::unique_ptr<UnitsView> view_;
    double due_ = 0;  // steps
    bool isAnnounced_ = false;
    std::size_t armyInScreen_ = 0, armyOutScreen_ = 0;  // of all counts together
    int frameCount_ = 0, stepsSince_ = 0;
    double shown_ = 0, left_ = 0, lastLeft_ = 0;
    struct Eye {
        double x = 0, y = 0, scale = 1;
    };
    Eye eye_, lastEye_;  // how the field is seen: it shakes and zooms
};

}  // namespace game
