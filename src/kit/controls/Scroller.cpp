#include "kit/controls/Scroller.h"

#include <algorithm>
#include <cmath>

#include "kit/display/Stage.h"
#include "kit/display/Tween.h"

namespace kit {
namespace {

constexpr float SLACK = 10;         // a finger may tremble this far before it scrolls
constexpr float ALMOST_THERE = 40;  // the way that is left when a player aims at what it brings
constexpr float WHEEL_STEP = 60;

}  // namespace

Scroller::Scroller() : window_(add<Sprite>()), canvas_(window_->add<Sprite>()) {
    solid = true;
    onTouch(life(), [this](const Touch& touch) { touched(touch); });
}

Point Scroller::position() const {
    validate();
    return {across_.position(), down_.position()};
}

Point Scroller::furthest() const {
    validate();
    return {across_.furthest(), down_.furthest()};
}

int Scroller::horizontalPage() const {
    validate();
    return across_.page();
}

void Scroller::scrollTo(Point position, double seconds) {
    validate();
    const Point before = this->position();
    across_.goTo(position.x, seconds);
    down_.goTo(position.y, seconds);
    if (this->position() != before) moved();
    run();
}

void Scroller::scrollToPage(int across, int down, double seconds) {
    validate();
    scrollTo({static_cast<float>(across) * view_.width, static_cast<float>(down) * view_.height}, seconds);
}

void Scroller::stopScrolling() {
    across_.hold();
    down_.hold();
    motion_.stop();
}

void Scroller::rewind() {
    stopScrolling();
    across_.goTo(0, 0);
    down_.goTo(0, 0);
    invalidate();
}

void Scroller::wheel(float steps) {
    if (!enabled()) return;
    const Point from = position(), end = furthest();
    if (look_.paged) {
        const int turn = steps > 0 ? -1 : 1;
        return scrollToPage(end.x > 0 ? across_.page() + turn : 0, end.y > 0 ? down_.page() + turn : 0, 0.3);
    }
    const float way = -steps * WHEEL_STEP;
    scrollTo(end.y > 0 ? Point{from.x, from.y + way} : Point{from.x + way, from.y});
    followed();
}

Scroller* Scroller::under(DisplayObject& object) {
    for (DisplayObject* at = &object; at; at = at->parent())
        if (auto* scroller = dynamic_cast<Scroller*>(at)) return scroller;
    return nullptr;
}

void Scroller::touched(const Touch& touch) {
    if (!enabled() || !look_.draggable) return;
    if (touch.phase == TouchPhase::Began && !finger_) {
        finger_ = touch.id;
        const bool runs = across_.ahead() > ALMOST_THERE || down_.ahead() > ALMOST_THERE;
        if (runs) take(touch);  // a finger that stops the contents taps nothing in them
    } else if (finger_ != touch.id) {
        return;
    } else if (touch.phase == TouchPhase::Moved) {
        drag(touch);
    } else if (touch.phase == TouchPhase::Ended || touch.phase == TouchPhase::Cancelled) {
        letGo(touch);
    }
}

void Scroller::drag(const Touch& touch) {
    const Point now = touch.at(*this), start = fromStage(touch.began);
    const float wayX = std::abs(now.x - start.x), wayY = std::abs(now.y - start.y);
    const bool canX = look_.horizontal && across_.furthest() > 0, canY = look_.vertical && down_.furthest() > 0;
    if (!dragging_) {
        const bool goes = (canX && wayX > SLACK && wayX >= wayY) || (canY && wayY > SLACK && wayY >= wayX);
        if (!goes) return;
        take(touch);
        showBars(true);
    }
    const Point step = touch.movement(*this);
    if (canX) across_.pull(-step.x, touch.time);
    if (canY) down_.pull(-step.y, touch.time);
    moved();
    followed();
}

void Scroller::letGo(const Touch& touch) {
    finger_.reset();
    if (!dragging_) return;
    dragging_ = false;
    across_.letGo(touch.time);
    down_.letGo(touch.time);
    run();
}

// Buttons and rows under the finger hear that their touch is over, and so does a scroller around this one.
void Scroller::take(const Touch& touch) {
    stopScrolling();
    dragging_ = true;
    stage()->take(touch.id, *this);
}

void Scroller::run() {
    if (motion_.running() || !(across_.moving() || down_.moving())) return;
    showBars(true);
    motion_ = Scheduler::current().animate(life(), [this](double seconds) {
        const bool more = across_.step(seconds) | down_.step(seconds);
        moved();
        followed();
        if (more) return true;
        showBars(false);
        dispatch(Event::SCROLL_COMPLETE);
        return across_.moving() || down_.moving();  // a listener may have sent it on
    });
}

void Scroller::moved() {
    canvas_->x = -across_.position();
    canvas_->y = -down_.position();
    placeBars();
    onScroll();
    dispatch(Event::SCROLL);
}

// The player has looked on.
void Scroller::followed() {
    if (stage()) stage()->hasScrolled(*canvas_);
}

Size Scroller::measured(const Given& given) {
    const Paddings& padding = look_.padding;
    Given view;
    if (given.width) view.width = *given.width - padding.across();
    if (given.height) view.height = *given.height - padding.upright();
    const Size contents = layContents(view);
    return {contents.width + padding.across(), contents.height + padding.upright()};
}

void Scroller::arrange(Size size) {
    view_ = {size.width - look_.padding.across(), size.height - look_.padding.upright()};
    const Size contents = layContents({view_.width, view_.height});
    across_.setRange(view_.width, look_.horizontal ? contents.width : view_.width);
    down_.setRange(view_.height, look_.vertical ? contents.height : view_.height);
    across_.setPaged(look_.paged);
    down_.setPaged(look_.paged);

    window_->x = look_.padding.left;
    window_->y = look_.padding.top;
    window_->clip = Rect{0, 0, view_.width, view_.height};
    canvas_->x = -across_.position();
    canvas_->y = -down_.position();
    placeBars();
    onScroll();
}

void Scroller::onRemovedFromStage() {
    finger_.reset();
    dragging_ = false;
}

void Scroller::placeBars() {
    placeBar(horizontalThumb_, look_.horizontalThumb, across_, false);
    placeBar(verticalThumb_, look_.verticalThumb, down_, true);
}

void Scroller::placeBar(Part& thumb, const Skin& skin, const ScrollAxis& axis, bool upright) {
    const bool needed = look_.bars != Bars::None && axis.furthest() > 0;
    if (dress(thumb, needed ? skin : Skin(), count())) thumb.picture->opacity = look_.bars == Bars::Fixed ? 1 : 0;
    if (!thumb.picture) return;

    const Paddings& edge = look_.barPadding;
    const float view = upright ? view_.height : view_.width;
    const float room = view - (upright ? edge.upright() : edge.across());
    const float position = std::clamp(axis.position(), 0.f, axis.furthest());
    const float beyond = std::abs(axis.position() - position);  // the thumb shrinks there, as the contents give way
    const float length = std::max(10.f, room * view / (view + axis.furthest()) - beyond);
    const float along = position / axis.furthest() * (room - length);
    if (upright) {
        thumb.picture->setHeight(length);
        thumb.picture->x = look_.padding.left + view_.width - thumb.picture->width() - edge.right;
        thumb.picture->y = look_.padding.top + edge.top + along;
    } else {
        thumb.picture->setWidth(length);
        thumb.picture->x = look_.padding.left + edge.left + along;
        thumb.picture->y = look_.padding.top + view_.height - thumb.picture->height() - edge.bottom;
    }
}

void Scroller::showBars(bool show) {
    if (look_.bars != Bars::Floating) return;
    for (const Part* thumb : {&horizontalThumb_, &verticalThumb_})
        if (thumb->picture) animate(thumb->picture, {.opacity = show ? 1.f : 0.f}, {.seconds = show ? 0.1 : 0.3});
}

}  // namespace kit
