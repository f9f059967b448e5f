#pragma once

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
    static constexpr float SCREEN_MIDDLE = 480;

    // At the top of the parent, over the middle of a whole screen or of what the parent is.
    static void addChileTitleBar(const kit::TexturePtr& title, kit::Sprite& parent, float middle = SCREEN_MIDDLE);
    static void addChileTitleBarAndAutoUpLv(const kit::TexturePtr& title, kit::Sprite& parent, int buildingType);

    static void upLv();  // nothing happens while no building's title can be seen
    static void remove();
    static int save_up_buliding_id() { return shownBuilding; }  // whose title came last; 0: none's

private:
    static TipTitleBar& one();

    TipTitleBar();
    void clear();
    void hangIn(kit::Sprite& parent, float middle);
    void setTitle(const std::shared_ptr<kit::DisplayObject>& title);
    void sparkle();
    void roll();

    static inline int shownBuilding = 0;
    kit::TexturePtr word_;    // its title without the level
    kit::Scope celebration_;  // ends when another title comes
    std::shared_ptr<kit::Image> board_, left_, right_;
    std::shared_ptr<kit::Sprite> title_, sparks_;
};

}  // namespace game
