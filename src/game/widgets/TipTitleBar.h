#pragma once

#include <vector>

#include "kit/display/Image.h"
#include "kit/display/Sprite.h"

namespace game {

// The title over a screen, on its board, with the level where a building has one. There is one board for the whole
// game: the screen that shows it last has it.
//
//     TipTitleBar::addChileTitleBarAndAutoUpLv(picture("winebar_title"), *container_, building().type);
//     TipTitleBar::upLv();    // the building has grown: the board sparkles and the number rolls on
//     TipTitleBar::remove();  // the dialog closes
class TipTitleBar : public kit::Sprite {
public:
    // Centred over what the parent holds by now.
    static void addChileTitleBar(const kit::TexturePtr& title, kit::Sprite& parent);
    static void addChileTitleBarAndAutoUpLv(const kit::TexturePtr& title, kit::Sprite& parent, int buildingType);

    static void upLv();  // nothing happens while no building's title can be seen
    static void remove();

private:
    static TipTitleBar& one();

    TipTitleBar();
    void hangIn(kit::Sprite& parent);
    void setTitle(const std::shared_ptr<kit::DisplayObject>& title);
    void sparkle();
    void roll();

    int building_ = 0;        // whose level stands there; 0: none does
    kit::TexturePtr word_;    // its title without the level
    kit::Scope celebration_;  // ends when another title comes
    std::shared_ptr<kit::Image> board_, left_, right_;
    std::shared_ptr<kit::Sprite> title_, sparks_;
};

}  // namespace game
