#pragma once

#include "features/town/TownNpcs.h"
#include "features/town/TownWorld.h"
#include "game/walking/BaseView.h"

namespace game {

// Somebody who walks in the street, as the world has him.
class RoleView : public BaseView {
public:
    explicit RoleView(const RoleVO& vo);

    bool shows(const RoleVO& vo) const { return vo.type == type_ && vo.id == id_ && vo.imgId == imgId_; }
    void follow(const RoleVO& vo);  // after each of his steps
    void showSpeech(const std::string& text);

protected:
    void construct() override;

private:
    void addFlag();
    void changeState(int state);

    RoleVO::Type type_;
    std::string id_, name_;
    int imgId_, state_ = STATUS_STAND;
    std::shared_ptr<kit::Sprite> container_, speech_;
    std::shared_ptr<RoleAnimate> animate_;
};

// One of those who trade. A tap on him is the view's name for itself: the town asks which one it was.
class NpcView : public BaseView {
public:
    explicit NpcView(int id);

    const int id;

protected:
    void construct() override;
};

}  // namespace game
