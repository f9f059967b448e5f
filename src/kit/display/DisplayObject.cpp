#include "kit/display/DisplayObject.h"

#include <algorithm>
#include <cmath>

#include "kit/display/Painter.h"
#include "kit/display/Stage.h"

namespace kit {

struct DisplayObject::Ears {
    struct Ear {
        std::string event;
        Life owner;
        Listener hear;
    };
    struct Skin {
        Life owner;
        TouchListener feel;
    };
    std::vector<std::shared_ptr<const Ear>> listeners;  // shared: one that is taken off may be hearing just now
    std::vector<std::shared_ptr<const Skin>> touch;
};

DisplayObject::DisplayObject() = default;
DisplayObject::~DisplayObject() = default;

Life DisplayObject::life() const {
    if (!alive_) alive_ = std::make_shared<char>();
    return alive_;
}

Matrix DisplayObject::matrix() const {
    if (rotation == 0) return {scaleX, 0, 0, scaleY, x - pivotX * scaleX, y - pivotY * scaleY};
    const float cosine = std::cos(rotation), sine = std::sin(rotation);
    const float a = cosine * scaleX, b = sine * scaleX, c = -sine * scaleY, d = cosine * scaleY;
    return {a, b, c, d, x - a * pivotX - c * pivotY, y - b * pivotX - d * pivotY};
}

namespace {

Matrix toRoot(const DisplayObject* object) {
    Matrix all;
    for (; object; object = object->parent()) all = object->matrix() * all;
    return all;
}

}  // namespace

Matrix DisplayObject::matrixTo(const DisplayObject& space) const {
    Matrix all;
    for (const DisplayObject* at = this; at; at = at->parent()) {
        if (at == &space) return all;
        all = at->matrix() * all;
    }
    return toRoot(&space).inverted() * all;
}

Point DisplayObject::toStage(Point own) const {
    return toRoot(this) * own;
}
Point DisplayObject::fromStage(Point onStage) const {
    return toRoot(this).inverted() * onStage;
}

Rect DisplayObject::boundsIn(const DisplayObject& space) const {
    return matrixTo(space).around(bounds());
}

float DisplayObject::width() const {
    return matrix().around(bounds()).width;
}
float DisplayObject::height() const {
    return matrix().around(bounds()).height;
}

void DisplayObject::centrePivot() {
    const Rect own = bounds();
    pivotX = own.x + own.width / 2, pivotY = own.y + own.height / 2;
}

void DisplayObject::setWidth(float width) {
    const float own = bounds().width;
    if (own > 0) scaleX = std::copysign(width / own, scaleX);
}

void DisplayObject::setHeight(float height) {
    const float own = bounds().height;
    if (own > 0) scaleY = std::copysign(height / own, scaleY);
}

bool DisplayObject::contains(const DisplayObject& object) const {
    const DisplayObject* at = &object;
    while (at && at != this) at = at->parent_;
    return at;
}

void DisplayObject::removeFromParent() {
    if (parent_) parent_->remove(*this);
}

DisplayObject* DisplayObject::hit(Point own) {
    return bounds().contains(own) ? this : nullptr;
}

void DisplayObject::on(std::string_view event, Life owner, Listener listener) {
    if (!ears_) ears_ = std::make_unique<Ears>();
    std::erase_if(ears_->listeners, [](const auto& ear) { return ear->owner.expired(); });
    ears_->listeners.push_back(
        std::make_shared<Ears::Ear>(Ears::Ear{std::string(event), std::move(owner), std::move(listener)}));
}

void DisplayObject::onTouch(Life owner, TouchListener listener) {
    if (!ears_) ears_ = std::make_unique<Ears>();
    std::erase_if(ears_->touch, [](const auto& skin) { return skin->owner.expired(); });
    ears_->touch.push_back(std::make_shared<Ears::Skin>(Ears::Skin{std::move(owner), std::move(listener)}));
}

void DisplayObject::onTap(Life owner, std::function<void()> tapped) {
    onTouch(std::move(owner), [tapped = std::move(tapped)](const Touch& touch) {
        if (touch.taps > 0) tapped();
    });
}

void DisplayObject::dispatch(std::string_view name, Value data, bool bubbles) {
    const Event event{std::move(data)};
    // Listeners may take any of these off the tree.
    std::vector<std::shared_ptr<DisplayObject>> held;
    for (DisplayObject* at = this; at; at = bubbles ? at->parent_ : nullptr) {
        held.push_back(at->weak_from_this().lock());
        if (!at->ears_) continue;
        for (const auto& ear : std::vector(at->ears_->listeners))
            if (ear->event == name && !ear->owner.expired()) ear->hear(event);
    }
}

bool DisplayObject::feels() const {
    return ears_ && !ears_->touch.empty();
}

void DisplayObject::feel(const Touch& touch) {
    if (!ears_) return;
    for (const auto& skin : std::vector(ears_->touch))
        if (!skin->owner.expired()) skin->feel(touch);
}

void DisplayObject::joinStage(Stage* stage) {
    const std::shared_ptr<DisplayObject> held = weak_from_this().lock();
    stage_ = stage;
    if (stage) {
        if (stage->onJoin) stage->onJoin(*this);
        onAddedToStage();
        if (ears_ && stage_) dispatch(Event::ADDED_TO_STAGE);
    } else {
        onRemovedFromStage();
        if (ears_) dispatch(Event::REMOVED_FROM_STAGE);
    }
}

void DisplayObject::render(Painter& painter, const Brush& parent) {
    if (!visible || opacity <= 0) return;
    if (stage_) stage_->sight_.draws(*this, stage_->keepsPicture);
    const Brush own{.matrix = parent.matrix * matrix(),
                    .opacity = parent.opacity * opacity,
                    .tint = mixed(parent.tint, tint),
                    .blend = blend == Blend::Normal ? parent.blend : blend};
    if (filter)
        painter.filtered(*filter, bounds(), own, [&](Painter& into, const Brush& brush) { draw(into, brush); });
    else
        draw(painter, own);
}

}  // namespace kit
