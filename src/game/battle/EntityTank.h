#pragma once

#include "game/battle/EntityBossNew.h"

namespace game {

// The general whom the player steers himself, and whom the view follows. No level has him yet.
class EntityTank : public EntityTankTwo {
public:
    EntityTank(GameUnits& units, const AssistVo& model);

    void steer(int way, int line);  // 1 ahead, −1 back, 0 as he likes; and the lane that he goes to
    bool bAutofight = true;         // he looks for enemies; else he strikes who comes

    void update() override;

private:
    void changeRow(int line);
    void seek();
    void go(int way);

    double speed_;
    int way_ = 0, line_ = 0;
    bool hasCome_ = false;
};

}  // namespace game
