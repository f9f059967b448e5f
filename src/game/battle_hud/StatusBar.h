#pragma once

#include <array>
#include <string>

#include "kit/display/Image.h"
#include "kit/display/Sprite.h"
#include "kit/display/TextField.h"

namespace game {

// The portrait of somebody who leads a side, with his level. It hangs at its upper outer corner: who stands right looks
// to the left.
class HeadImage : public kit::Sprite {
public:
    HeadImage(int head, int level, bool isLeft = true);
    void changeTexture(int head, int level);

private:
    std::shared_ptr<kit::Image> face_;
    std::shared_ptr<kit::TextField> level_;
};

// How much life somebody has left: blue, and red from the half on.
class HPImage : public kit::Sprite {
public:
    HPImage();
    void setMask(int hp, int hpMax);

private:
    kit::TexturePtr full_, low_;
    std::shared_ptr<kit::Image> fill_;
};

// The bar over both kinds of battle: who leads each side, and what life it has left. It fills the scene; what a battle
// adds to it stands in the derived bars. It needs the atlas STATUSBAR.
//
//     const auto bar = add<StatusBar>(StatusBar::Leader{.head = 23, .level = 12}, StatusBar::Leader{.head = 9});
//     bar->setLife(StatusBar::LEFT, 864, 1200);
class StatusBar : public kit::Sprite {
public:
    enum Side { LEFT, RIGHT };
    struct Leader {
        int head = 0, level = 0;
    };

    StatusBar(Leader left, Leader right);

    void setLeader(Side side, Leader leader) { panels_[side].head->changeTexture(leader.head, leader.level); }
    void setLife(Side side, int hp, int hpMax);
    void showMessage(const std::string& text);  // in the middle, unless another one is shown
    void showPassText(std::string_view atlas);  // the enemy's general fell: the result's banner, for a moment

private:
    struct Panel {
        std::shared_ptr<HPImage> life;
        std::shared_ptr<HeadImage> head;
        std::shared_ptr<kit::TextField> numbers;
        int hp = -1, hpMax = -1;
    };
    Panel makePanel(Side side, Leader leader);

    std::array<Panel, 2> panels_;
    std::shared_ptr<kit::Sprite> message_;
};

}  // namespace game
