#pragma once

#include "game/model/BuildBuff.h"
#include "game/view/Dialog.h"

namespace game {

// The door of a building in which there is nothing to do yet: its name and its level.
class PlainBuilding : public Dialog {
public:
    explicit PlainBuilding(const CityBuilding& building) : Dialog(building.dialog), building_(building) {}

protected:
    void construct() override;

private:
    const CityBuilding& building_;
};

}  // namespace game
