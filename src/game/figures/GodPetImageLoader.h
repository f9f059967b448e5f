#pragma once

#include "game/view/BaseUI.h"

namespace game {

// A pet, whose pictures lie in an atlas of their own. Its place is what it stands on, or its middle.
class GodPetImageLoader : public BaseUI {
public:
    enum Place { MIDDLE, FEET };
    explicit GodPetImageLoader(int type, Place place = MIDDLE);

protected:
    void construct() override;

private:
    Place place_;
};

}  // namespace game
