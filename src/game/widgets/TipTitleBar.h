#pragma once

#include <vector>

#include "kit/display/Image.h"
#include "kit/display/Sprite.h"

namespace game {

// The title over a screen, on its board, with the level where a building has one.
//
//     TipTitleBar::addChileTitleBarAndAutoUpLv(picture("winebar_title"), *container_, building().type);
//     TipTitleBar::upLv();  // the building has grown: the board sparkles and the number rolls on
class TipTitleBar : public kit::Sprite {
public:
    static constexpr float SCREEN_MIDDLE = 480;

    // At the top of the parent, over the middle of a whole screen or of what the parent is.
    static void addChileTitleBar(const kit::TexturePtr& title, kit::Sprite& parent, float middle = SCREEN_MIDDLE);
    static void addChileTitleBarAndAutoUpLv(const kit::TexturePtr& title, kit::Sprite& parent, int buildingType);

    // Of the front screen that has a title.
    static void upLv();                // nothing happens where it is no building's
    static int save_up_buliding_id();  // 0: no building's

    explicit TipTitleBar(float middle, int building = 0);
    ~TipTitleBar() override;

private:
    static TipTitleBar* front();

    void setTitle(const std::shared_ptr<kit::DisplayObject>& title);
    void sparkle();
    void roll();

    static inline std::vector<TipTitleBar*> all;  // the newest last
    const int building_;
    kit::TexturePtr word_;  // its title without the level
    kit::Scope celebration_;
    std::shared_ptr<kit::Image> board_, left_, right_;
    std::shared_ptr<kit::Sprite> title_, sparks_;
};

}  // namespace game
