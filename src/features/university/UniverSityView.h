#pragma once

#include "features/university/ARMStatusBar.h"
#include "features/university/SciencerBar.h"
#include "game/crafting/Workshop.h"

namespace game {

// The university: sixteen sciences, each of which opens a type of soldier and makes it stronger.
class UniverSityView : public Workshop {
public:
    static constexpr std::string_view ID = "UniverSityView";

    UniverSityView();

    void update(const Value& data) override;
    void onClose() override;

protected:
    void construct() override;

private:
    void addIcons();
    void addSoldierBar();
    void choose(int index);
    void showIcons();
    void onUpButClick();
    void finishWhatIsDone();

    int chosen_ = 0;
    std::shared_ptr<kit::Sprite> room_;
    std::array<std::shared_ptr<SciencerIconItem>, ScienceModel::scienceCount> icons_;
    std::shared_ptr<SciencerBar> soldierBar_;
    std::shared_ptr<ARMStatusBar> arm_bar_;  // knows who fights, and is not shown
};

}  // namespace game
