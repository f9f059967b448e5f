#include "game/widgets/DraggedGround.h"

#include <algorithm>
#include <cmath>

#include "game/assets/UIAssets.h"
#include "game/core/Global.h"
#include "kit/display/Image.h"

namespace game {

DraggedGround::DraggedGround() {
    onTouch(life(), [this](const kit::Touch& touch) { drag(touch); });
}

void DraggedGround::setSize(float width, float height) {
    size_ = {width, height};
    x = std::floor((Global::sceneWidth() - width) / 2);
    y = 0;
}

void DraggedGround::drag(const kit::Touch& touch) {
    if (travel_.running()) return;
    if (flies) follow(touch);
    if (touch.phase != kit::TouchPhase::Moved) return;
    x += pace * std::trunc(touch.position.x - touch.previous.x);
    y += pace * std::trunc(touch.position.y - touch.previous.y);
    keepInside();
}

void DraggedGround::follow(const kit::Touch& touch) {
    constexpr int STEP_EVERY = 33;  // ms
    static constexpr float LONGEST_STEP = 20;
    finger_ = touch.position.x;
    if (touch.phase == kit::TouchPhase::Began) {
        kit::stopTweens(*this);
        follower_ = finger_;
        follows_ = kit::Scheduler::current().every(
            life(), STEP_EVERY, [this] { follower_ += std::clamp(finger_ - follower_, -LONGEST_STEP, LONGEST_STEP); });
    }
    if (touch.phase == kit::TouchPhase::Ended && follows_.running()) fly();
    if (touch.phase == kit::TouchPhase::Ended || touch.phase == kit::TouchPhase::Cancelled) follows_.stop();
}

void DraggedGround::fly() {
    const float least = Global::sceneWidth() - size_.x;
    const float target = std::clamp(x + 2 * (finger_ - follower_), least, 0.F);
    if (target != x) kit::animate(shared_from_this(), {.x = target}, {.seconds = 0.5, .ease = kit::Ease::CubicOut});
}

void DraggedGround::travelTo(kit::Point target, double seconds) {
    kit::stopTweens(*this);
    follows_.stop();
    travel_.stop();
    travel_ = kit::animate(life(), 0, 1,
                           [this, from = kit::Point{x, y}, target](double part) {
                               const auto share = static_cast<float>(part);
                               x = from.x + (target.x - from.x) * share;
                               y = from.y + (target.y - from.y) * share;
                               keepInside();
                           },
                           {.seconds = seconds, .ease = kit::Ease::CubicOut});
}

void DraggedGround::keepInside() {
    const auto kept = [](float at, float least) { return at < least ? least : std::min(at, 0.f); };
    x = kept(x, Global::sceneWidth() - size_.x);
    y = kept(y, static_cast<float>(Global::SCENE_HEIGHT) - size_.y);
}

EdgeSign::EdgeSign(const kit::TexturePtr& head, std::function<void()> tapped) {
    constexpr float SIZE = 72;
    const auto face = add<kit::Image>(head);
    face->setWidth(SIZE), face->setHeight(SIZE);
    const auto arrow = kit::centred(add<kit::Image>(UIAssets::getTexture("btn_flip_over")));
    arrow->scaleY = 0.62f;
    arrow->y = SIZE / 2;
    arrow_ = arrow;
    y = 236;
    visible = false;
    onTap(life(), std::move(tapped));
}

void EdgeSign::lookFor(float onScreen) {
    constexpr float FROM_EDGE = 22, SIZE = 72;
    const float width = Global::sceneWidth();
    const bool isRight = onScreen > width;
    visible = isRight || onScreen < 0;
    x = isRight ? width - FROM_EDGE - SIZE : FROM_EDGE;
    arrow_->x = isRight ? SIZE : 0;
    arrow_->scaleX = isRight ? -0.62f : 0.62f;
}

}  // namespace game
