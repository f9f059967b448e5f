#include "game/widgets/DraggedGround.h"

#include <algorithm>
#include <cmath>

#include "game/core/Global.h"

namespace game {

DraggedGround::DraggedGround() {
    onTouch(life(), [this](const kit::Touch& touch) { drag(touch); });
}

void DraggedGround::setSize(float width, float height) {
    size_ = {width, height};
    x = std::floor((static_cast<float>(Global::SCENE_WIDTH) - width) / 2);
    y = 0;
}

void DraggedGround::drag(const kit::Touch& touch) {
    if (touch.phase != kit::TouchPhase::Moved) return;
    x += pace * std::trunc(touch.position.x - touch.previous.x);
    y += pace * std::trunc(touch.position.y - touch.previous.y);
    keepInside();
}

void DraggedGround::keepInside() {
    const auto kept = [](float at, float least) { return at < least ? least : std::min(at, 0.f); };
    x = kept(x, static_cast<float>(Global::SCENE_WIDTH) - size_.x);
    y = kept(y, static_cast<float>(Global::SCENE_HEIGHT) - size_.y);
}

}  // namespace game
