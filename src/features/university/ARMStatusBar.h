#pragma once

#include <array>
#include <functional>
#include <vector>

#include "game/assets/AssetsData.h"
#include "game/model/ARMModel.h"
#include "kit/display/Image.h"
#include "kit/display/Sprite.h"

namespace game {

// The first two soldiers who fight, beside each other. A tap chooses the science of one.
class ARMStatusBar : public kit::Sprite {
public:
    explicit ARMStatusBar(AtlasPtr atlas);

    std::function<void(int science)> onSelect;

    void setArmData(const std::vector<const ArmVo*>& soldiers);
    void select(int place);  // as if tapped

private:
    struct Place {
        std::shared_ptr<kit::Image> picture;
        int index = 0;  // also of nobody
    };
    AtlasPtr atlas_;
    std::array<Place, 2> places_;
};

}  // namespace game
