#pragma once

#include <array>

#include "game/core/AppFacade.h"
#include "game/model/GeneralArrModel.h"
#include "game/view/BaseUI.h"
#include "game/widgets/DraggedGround.h"

namespace kit {
class Image;
class Label;
}  // namespace kit

namespace game {

// A general of the formation, in front of the palace. A tap on him opens the command room.
class PalaceItem : public BaseUI {
public:
    PalaceItem(const GeneralData& general, int slot);  // 0: the captain, in the middle

protected:
    void construct() override;

private:
    void tapped();

    bool isCaptain_;
};

// The player's home: a picture wider than the screen to drag around, with up to three of his generals.
class Palace : public BaseUI {
public:
    Palace();

    void buildPalace();  // the generals, as the formation is now
    void freshCombatNum();
    void destroy() override;

    // Up to three generals of the formation: in the middle, on the left, on the right.
    static std::array<GeneralPtr, 3> standing();

protected:
    void construct() override;

private:
    struct Cloud {
        std::shared_ptr<kit::Image> picture;
        float speed;  // pixels a frame
    };
    void addClouds(kit::Sprite& sky);
    void drift();
    void addCombatNum();
    void awaitTournament();
    void addName(const std::string& name, float middle);

    std::shared_ptr<DraggedGround> ground_;
    std::shared_ptr<kit::Sprite> figures_, names_;
    std::vector<Cloud> clouds_;
    std::shared_ptr<kit::Label> combatNum_;
    float width_ = 0;  // of the picture
};

}  // namespace game
