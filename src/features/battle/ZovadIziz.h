#pragma once

#include "game/view/BaseUI.h"

namespace game {

class GameWorld;

// The scene of the battles of the lanes: one after the other, each with its own pictures, and nothing of it stays for
// the next.
class ZovadIziz : public BaseUI {
public:
    ZovadIziz() { fit(); }
    void destroy() override;

protected:
    void construct() override;

private:
    void setData();  // the record that waits, if any
    void leaveTank();

    std::shared_ptr<GameWorld> gameworld_;
};

}  // namespace game
