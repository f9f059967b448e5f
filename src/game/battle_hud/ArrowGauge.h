#pragma once

#include <vector>

#include "game/battle/SkillstatusBar.h"
#include "kit/display/Image.h"
#include "kit/display/Sprite.h"

namespace game {

// The arrows that the player can let fall; those that come back are pale until all can fly.
class ArrowGauge : public kit::Sprite {
public:
    explicit ArrowGauge(bool burns);  // 108 units to each side of its x
    void update(const CArrowProgressBar& arrows);

private:
    std::vector<std::shared_ptr<kit::Image>> lights_, arrows_;
    std::vector<kit::TexturePtr> glows_;
    int frame_ = 0;
};

}  // namespace game
