#pragma once

#include "game/view/BaseUI.h"

namespace game {

// The banner of a victory that flashes up over the field.
class NewResView : public BaseUI {
public:
    explicit NewResView(std::string_view atlas);

protected:
    void construct() override;
};

}  // namespace game
