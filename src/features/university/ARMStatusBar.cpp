#include "features/university/ARMStatusBar.h"

#include "game/assets/UIFactory.h"

namespace game {

ARMStatusBar::ARMStatusBar(AtlasPtr atlas) : atlas_(std::move(atlas)) {
    constexpr float PITCH = 100;
    for (int i = 0; i < static_cast<int>(places_.size()); ++i) {
        places_[i].picture = UIFactory::image(this, {.x = PITCH * static_cast<float>(i)});
        places_[i].picture->onTap(life(), [this, i] { select(i); });
    }
    setArmData({});
}

void ARMStatusBar::setArmData(const std::vector<const ArmVo*>& soldiers) {
    for (std::size_t i = 0; i < places_.size(); ++i) {
        const ArmVo* soldier = i < soldiers.size() ? soldiers[i] : nullptr;
        if (soldier && soldier->isStandby) continue;
        places_[i].index = soldier ? soldier->index : 0;
        const std::string name = soldier ? "arm_" + std::to_string(soldier->index + 1) : "skillup";
        places_[i].picture->setTexture(atlas_ ? atlas_->texture(name) : nullptr);
    }
}

// The second place leads nowhere while it is empty.
void ARMStatusBar::select(int place) {
    const int science = places_.at(static_cast<std::size_t>(place)).index;
    if (onSelect && (place == 0 || science != 0)) onSelect(science);
}

}  // namespace game
