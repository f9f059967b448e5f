#pragma once

#include <functional>

#include "game/assets/AssetsData.h"
#include "game/model/ScienceModel.h"
#include "kit/controls/Label.h"
#include "kit/display/Image.h"

namespace game {

// One science in the list: its soldier before a lit screen, its level, and the time left while it is researched.
class SciencerIconItem : public kit::Sprite {
public:
    SciencerIconItem(AtlasPtr atlas, std::shared_ptr<const ScienceVo> science, std::function<void()> chosen);

    void isChoose(bool isChosen);
    void upData();  // the science has changed

private:
    std::shared_ptr<kit::Image> part(std::string_view name, kit::Point at);

    AtlasPtr atlas_;
    std::shared_ptr<const ScienceVo> science_;  // the model may begin anew while this is still seen
    std::shared_ptr<kit::Image> ground_, soldier_, levelGround_, highlight_, lock_, uping_, fights_;
    std::shared_ptr<kit::Label> level_, time_;
};

// As 1:02:03, with two digits for a time without hours.
std::string researchTime(int seconds);

}  // namespace game
