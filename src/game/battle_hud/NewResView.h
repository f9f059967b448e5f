#pragma once

#include "game/view/BaseUI.h"

namespace game {

// The banner of a victory that flashes up over the field. Its owner takes it away.
class NewResView : public BaseUI {
public:
    static constexpr double SECONDS = 2;  // by then it has faded

    explicit NewResView(std::string_view atlas);

protected:
    void construct() override;
};

}  // namespace game
