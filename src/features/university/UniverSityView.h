#pragma once

#include <array>

#include "features/university/SciencerBar.h"
#include "features/university/SciencerIconItem.h"
#include "game/building/BaseBuildingDialog.h"

namespace game {

// The university: sixteen sciences, each of which opens a type of soldier and makes it stronger.
class UniverSityView : public BaseBuildingDialog {
public:
    static constexpr std::string_view ID = "UniverSityView";

    UniverSityView();

    void update(const Value& data) override;
    void onClose() override;

protected:
    void construct() override;
    void onUpBuilding() override;

private:
    void addIcons();
    void addSoldierBar();
    void enter();
    void choose(int index);
    void showIcons();
    void onUpButClick();
    void finishWhatIsDone();

    int chosen_ = 0;
    bool isIn_ = false;  // the welcome is over
    std::shared_ptr<kit::Sprite> container_, sciences_;
    std::array<std::shared_ptr<SciencerIconItem>, ScienceModel::scienceCount> icons_;
    std::shared_ptr<SciencerBar> soldierBar_;
};

}  // namespace game
