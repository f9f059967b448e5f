#pragma once

#include <array>
#include <string>

#include "game/battle_hud/HeadImage.h"
#include "kit/controls/Label.h"

namespace game {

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
