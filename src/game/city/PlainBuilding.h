#pragma once

#include "game/building/BaseBuildingDialog.h"

namespace game {

// A building in which there is nothing to do yet but to talk to its keeper and to make it larger.
class PlainBuilding : public BaseBuildingDialog {
public:
    explicit PlainBuilding(const CityBuilding& building) : BaseBuildingDialog(building.dialog) {}

protected:
    void construct() override;
    void UpBulidGoldLabel() override;

private:
    std::shared_ptr<kit::Label> title_;
};

}  // namespace game
