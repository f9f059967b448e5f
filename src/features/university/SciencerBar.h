#pragma once

#include <array>
#include <functional>

#include "game/assets/AssetsData.h"
#include "game/building/BicolorProgressLine.h"
#include "game/model/ScienceModel.h"
#include "kit/controls/Button.h"
#include "kit/controls/Label.h"

namespace game {

// Everything about one science: its soldier's strength, what the next level costs, and the buttons to research it and
// to raise soldiers.
class SciencerBar : public kit::Sprite {
public:
    static constexpr float WIDTH = 368, HEIGHT = 414;

    explicit SciencerBar(AtlasPtr atlas);

    std::function<void()> onResearch, onTrainingSoldiers;

    void upDataInfo(const ScienceVo& science);

private:
    std::shared_ptr<kit::Label> line(float y, float size, kit::Colour colour);
    void addStats();
    void addButtons();
    void showButtons(const ScienceVo& science);

    AtlasPtr atlas_;
    std::shared_ptr<kit::Label> level_, name_, talk_, soldiers_, price_, armPrice_;
    std::shared_ptr<kit::Image> tip_, silver_, ingots_, armSilver_;
    std::shared_ptr<kit::Sprite> stats_;
    std::array<std::shared_ptr<BicolorProgressLine>, 4> bars_;
    std::shared_ptr<kit::Button> upButton_, setArmButton_;
};

}  // namespace game
