#pragma once

#include "game/walking/BaseView.h"

namespace game {

// A player on the world map, mine or another. He hangs below his place, which is above his head.
class MapPlayerView : public BaseView {
public:
    struct Look {
        std::string nickname;
        int imgId = 0;  // 23 where there is no such figure
        bool isMine = false;
    };
    explicit MapPlayerView(Look look);

    const std::string& nickname() const { return look_.nickname; }
    int picture() const { return look_.imgId; }
    void changeView(int action);
    void setRunDirect(bool isRunRight);

protected:
    void construct() override;

private:
    Look look_;
    int state_ = STATUS_STAND;
    bool runsRight_ = false;
    std::shared_ptr<RoleAnimate> animate_;
};

}  // namespace game
