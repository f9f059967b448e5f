#pragma once

#include "game/view/BaseUI.h"

namespace kit {
class Image;
class Label;
}  // namespace kit

namespace game {

// Who the player is and what he has, along the top of the screen. A tap on the name opens the leaderboard.
class UserInfoBar : public BaseUI {
public:
    UserInfoBar();
    void userInfoUpdata();

protected:
    void construct() override;

private:
    void addPlates();
    void addLabels();

    std::shared_ptr<kit::Label> nickname_, level_, title_, gold_, money_, warNum_, vip_;
    std::shared_ptr<kit::Image> flag_;
};

}  // namespace game
