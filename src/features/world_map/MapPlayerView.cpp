#include "features/world_map/MapPlayerView.h"

#include "game/assets/UIAssets.h"
#include "game/assets/UIFactory.h"

namespace game {
namespace {

constexpr float RATE = 4, FEET = 140;
constexpr float OTHERS = 0.8f;  // as large as I am

}  // namespace

MapPlayerView::MapPlayerView(Look look) : BaseView({AssetsConstant::HALVEX_NPCMAPS}), look_(std::move(look)) {
    look_.imgId = onMap(look_.imgId);
    addAtlas(mapFigure(look_.imgId));
    touchable = false;
}

void MapPlayerView::construct() {
    const auto ground =
        kit::centred(add<kit::Image>(look_.isMine ? BaseUI::picture("my_ring") : UIAssets::getTexture("shadow")));
    ground->y = FEET - 5;
    RoleAnimate::Pictures actions = standAndRun();
    actions[STATUS_FIGHT] = pictures("6_0_");
    animate_ = add<RoleAnimate>(std::move(actions), RATE);
    animate_->y = FEET;
    animate_->changeState(state_);
    if (!look_.isMine) ground->scaleX = ground->scaleY = animate_->scaleY = OTHERS;
    setRunDirect(runsRight_);

    constexpr float NAME = 24, BELOW = FEET + 2, HIGHEST = 86;  // above it lies the player's bar
    const float overHead = FEET - animate_->height() - NAME;
    addName(look_.nickname, overHead, look_.isMine ? 0xFFFF00 : kit::WHITE);
    kit::Scheduler::current().everyFrame(
        scope(), [this, overHead] { nameLabel->y = y + overHead < HIGHEST ? BELOW : overHead; });
}

void MapPlayerView::changeView(int action) {
    if (std::exchange(state_, action) != action && animate_) animate_->changeState(action);
}

void MapPlayerView::setRunDirect(bool isRunRight) {
    runsRight_ = isRunRight;
    if (animate_) animate_->scaleX = isRunRight ? -animate_->scaleY : animate_->scaleY;
}

}  // namespace game
