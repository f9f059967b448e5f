#pragma once

#include <array>

#include "game/model/GeneralArrModel.h"
#include "game/view/BaseUI.h"

namespace kit {
class Label;
}

namespace game {

// The player's home: a picture wider than the screen to drag around, with up to three of his generals.
class Palace : public BaseUI {
public:
    Palace();

    void buildPalace();  // the generals, as the formation is now
    void freshCombatNum();

    // Up to three generals of the formation: in the middle, on the left, on the right.
    static std::array<GeneralPtr, 3> standing();

protected:
    void construct() override;

private:
    void addClouds(kit::Sprite& sky);
    void addCombatNum();
    void awaitTournament();
    void addName(const std::string& name, float middle);

    std::shared_ptr<kit::Sprite> figures_, names_;
    std::shared_ptr<kit::Label> combatNum_;
};

}  // namespace game
