#include "kit/display/Sprite.h"

#include <algorithm>
#include <cassert>

#include "kit/display/Painter.h"
#include "kit/display/Stage.h"

namespace kit {

Sprite::~Sprite() {
    for (const auto& child : children_) child->parent_ = nullptr;
}

void Sprite::insert(std::shared_ptr<DisplayObject> child, std::size_t index) {
    assert(child && child.get() != this);
    child->removeFromParent();
    index = std::min(index, children_.size());
    children_.insert(children_.begin() + static_cast<std::ptrdiff_t>(index), child);
    child->parent_ = this;
    onChildrenChanged();
    if (stage_ && child->stage_ != stage_) child->joinStage(stage_);
}

void Sprite::remove(DisplayObject& child) {
    const std::optional<std::size_t> index = indexOf(child);
    if (!index) return;
    const std::shared_ptr<DisplayObject> leaving = children_[*index];
    children_.erase(children_.begin() + static_cast<std::ptrdiff_t>(*index));
    leaving->parent_ = nullptr;
    onChildrenChanged();
    if (!stage_) return;
    stage_->leaving_.push_back(leaving);
    leaving->joinStage(nullptr);
}

void Sprite::removeAll() {
    while (!children_.empty()) remove(*children_.back());
}

std::optional<std::size_t> Sprite::indexOf(const DisplayObject& child) const {
    const auto found =
        std::find_if(children_.begin(), children_.end(), [&](const auto& one) { return one.get() == &child; });
    if (found == children_.end()) return std::nullopt;
    return static_cast<std::size_t>(found - children_.begin());
}

DisplayObject* Sprite::find(std::string_view wanted) const {
    const auto found =
        std::find_if(children_.begin(), children_.end(), [&](const auto& one) { return one->name == wanted; });
    return found == children_.end() ? nullptr : found->get();
}

void Sprite::moveTo(DisplayObject& child, std::size_t index) {
    const std::optional<std::size_t> from = indexOf(child);
    if (!from) return;
    const std::shared_ptr<DisplayObject> moved = children_[*from];
    children_.erase(children_.begin() + static_cast<std::ptrdiff_t>(*from));
    children_.insert(children_.begin() + static_cast<std::ptrdiff_t>(std::min(index, count())), moved);
    onChildrenChanged();
}

void Sprite::sort(const std::function<float(const DisplayObject&)>& depth) {
    std::ranges::stable_sort(children_, {}, [&](const auto& child) { return depth(*child); });
    onChildrenChanged();
}

Rect Sprite::bounds() const {
    if (clip) return *clip;
    Rect all;
    for (const auto& child : children_)
        if (child->visible) all = all.united(child->matrix().around(child->bounds()));
    return all;
}

DisplayObject* Sprite::hit(Point own) {
    if (clip && !clip->contains(own)) return nullptr;
    for (auto child = children_.rbegin(); child != children_.rend(); ++child) {
        if (!(*child)->visible || !(*child)->touchable || (*child)->isFlat()) continue;
        if (DisplayObject* found = (*child)->hit((*child)->matrix().inverted() * own)) return found;
    }
    return nullptr;
}

void Sprite::draw(Painter& painter, const Brush& brush) {
    if (clip) {
        if (painter.outside(*clip, brush)) return;
        painter.pushClip(*clip, brush);
    }
    for (std::size_t i = 0; i < children_.size(); ++i) children_[i]->render(painter, brush);
    if (clip) painter.popClip();
}

void Sprite::joinStage(Stage* stage) {
    DisplayObject::joinStage(stage);
    const std::vector<std::shared_ptr<DisplayObject>> children = children_;  // a view builds itself meanwhile
    for (const auto& child : children)
        if (child->parent_ == this && stage_ == stage && child->stage_ != stage) child->joinStage(stage);
}

}  // namespace kit
