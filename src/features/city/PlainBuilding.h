#pragma once

#include "game/building/BaseBuildingDialog.h"

namespace game {

// A workshop in which there is nothing to do yet but to talk to its keeper and to make it larger.
class PlainBuilding : public BaseBuildingDialog {
public:
    struct Room {
        std::string_view dialog, atlas, title;
        std::string_view ground, groundAtlas;  // the room itself
    };

    static std::shared_ptr<PlainBuilding> of(std::string_view dialog);  // null when there is no such room

    explicit PlainBuilding(const Room& room);

protected:
    void construct() override;

private:
    const Room& room_;
};

}  // namespace game
