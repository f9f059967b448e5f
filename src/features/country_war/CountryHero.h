#pragma once

#include "game/walking/BaseView.h"

namespace game {

// The player's own figure on the map of the countries. His feet stand below his place, on the edge of the city there.
class CountryHero : public BaseView {
public:
    CountryHero();

    bool autoShowEff = false;  // rings run out from him as soon as he is here
    void onRun();              // now

    void move(float targetX);
    void fighting() { changeState(STATUS_FIGHT); }
    void stand_by() { changeState(STATUS_STAND); }

protected:
    void construct() override;

private:
    void changeState(int state);
    void sendRing(double delay);

    int state_ = STATUS_STAND;
    std::shared_ptr<RoleAnimate> animate_;
};

}  // namespace game
