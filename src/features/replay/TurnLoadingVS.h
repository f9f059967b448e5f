#pragma once

#include <array>
#include <cstdint>

#include "game/replay/TurnReport.h"
#include "game/view/BaseUI.h"

namespace game {

// Who fights whom, over a battle that loads. It stays for a moment also when that is quick.
class TurnLoadingVS : public BaseUI {
public:
    explicit TurnLoadingVS(const TurnReport& report);

    using BaseUI::update;
    void loadComplete();  // the battle is ready: from now on it is updated
    bool update();        // a frame; true when it has faded

protected:
    void construct() override;

private:
    void flyIn(kit::Sprite& ground);

    int kind_;
    std::array<TurnSide, 2> sides_;
    std::int64_t born_;  // ticks
    int step_ = 0, faded_ = 0;
};

}  // namespace game
