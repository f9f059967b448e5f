#pragma once

#include "features/town/JoyStick.h"
#include "features/town/RoleView.h"
#include "features/town/TownWorld.h"

namespace game {

// The street between the city and the world: who has something to offer stands there, everybody else walks.
class Town : public BaseUI {
public:
    Town();

    void destroy() override;

protected:
    void construct() override;

private:
    void layGround();
    void addArrow(float x, float to, bool isMirrored);
    void addNpcs();
    void addControls();
    void hearGame();
    void enterTown();

    void frameScript();
    void steer();
    void hintAtStick();
    void passExits();
    void showPlayers();
    RoleView* viewOf(const RoleVO& vo) const;

    TownWorld world_;  // it remembers where he was
    std::shared_ptr<kit::Sprite> backLayer_, playersLayer_, frontLayer_, operateLayer_;
    std::shared_ptr<JoyStick> joyStick_;
    std::shared_ptr<kit::DisplayObject> talkButton_, walkTips_;
    std::int64_t lastClick_ = 0, restsSince_ = 0;  // ticks
};

}  // namespace game
