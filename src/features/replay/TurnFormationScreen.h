#pragma once

#include <memory>

#include "features/replay/TurnLoadingVS.h"
#include "features/replay/TurnWorld.h"

namespace game {

// Of the battles that the server has fought: the two players, then the battle, then what it has brought.
class TurnFormationScreen : public BaseUI {
public:
    TurnFormationScreen() : BaseUI({AssetsConstant::STATUSBAR}) { fit(); }
    void destroy() override;

protected:
    void construct() override;

private:
    void gameInit();
    bool pass(double seconds);
    void step();
    void gameEnd();
    void athletics();
    void captue();

    std::shared_ptr<ToldBattle> battle_;
    std::shared_ptr<TurnWorld> world_;
    std::shared_ptr<TurnLoadingVS> cover_;
    bool isReady_ = false;  // the cover knows that the battle is
    double due_ = 0;        // steps
};

}  // namespace game
