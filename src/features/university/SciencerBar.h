#pragma once

#include <array>

#include "game/building/BicolorProgressLine.h"
#include "game/model/ScienceModel.h"
#include "game/sheets/Sheet.h"

namespace game {

// One science in the list: its soldier before a lit screen, its level, and the time left while it is researched.
class SciencerIconItem : public kit::Sprite {
public:
    SciencerIconItem(std::shared_ptr<const ScienceVo> science, std::function<void()> chosen);

    void isChoose(bool isChosen);
    void upData();  // the science has changed

private:
    std::shared_ptr<const ScienceVo> science_;  // the model may begin anew while this is still seen
    Sheet sheet_;
    bool isChosen_ = false;
};

// Everything about one science: its soldier's strength, what the next level costs, and the buttons to research it and
// to raise soldiers.
class SciencerBar : public kit::Sprite {
public:
    static constexpr float HEIGHT = 414;

    SciencerBar(const std::function<void()>& research, const std::function<void()>& train);

    void upDataInfo(const ScienceVo& science);

private:
    Sheet sheet_;
    std::array<std::shared_ptr<BicolorProgressLine>, 4> bars_;
};

// As 1:02:03, with two digits for a time without hours.
std::string researchTime(int seconds);

}  // namespace game
