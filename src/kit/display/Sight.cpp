#include "kit/display/Sight.h"

#include <limits>
#include <utility>

#include "kit/base/Scheduler.h"
#include "kit/display/Sprite.h"

namespace kit {
namespace {

constexpr int A_GLANCE = 400;  // ms
constexpr int A_MOMENT = 16;   // … after a picture: what is heard so soon came while it was drawn

// In place of a time, for what the last picture was the first to show.
constexpr std::int64_t A_GLANCE_LATER = std::numeric_limits<std::int64_t>::max(), AT_ONCE = A_GLANCE_LATER - 1;

std::int64_t now() {
    return Scheduler::current().clock().ticks();
}

}  // namespace

DisplayObject* Sight::known(DisplayObject* under) const {
    for (DisplayObject* at = under; at; at = at->parent()) {
        const bool isShown = at->drawnIn_ >= drawn_ || at->opacity <= 0;
        if (!isShown || now() < feelsFrom(*at)) under = at->parent();
    }
    return under;
}

std::int64_t Sight::feelsFrom(const DisplayObject& object) const {
    if (object.feelsFrom_ < AT_ONCE) return object.feelsFrom_;
    return shown_ + (object.feelsFrom_ == AT_ONCE ? A_MOMENT : A_GLANCE);
}

void Sight::expects(bool something) {
    touched_ = something ? now() : 0;
}

void Sight::follows(DisplayObject& object) {
    object.feelsFrom_ = 0;
    object.drawnIn_ = picture_;
    if (auto* holder = dynamic_cast<Sprite*>(&object))
        for (const auto& child : holder->children()) follows(*child);
}

void Sight::changes(DisplayObject& object) {
    object.feelsFrom_ = now() + A_GLANCE;
}

void Sight::surprises(DisplayObject& object) {
    object.feelsFrom_ = A_GLANCE_LATER;
}

void Sight::draws(DisplayObject& object, bool isHeldBack) {
    if (isHeldBack) return;
    const bool isNew = std::exchange(object.drawnIn_, drawn_ = picture_) < picture_ - 1;
    if (!isNew)
        object.feelsFrom_ = feelsFrom(object);
    else if (object.feelsFrom_ != A_GLANCE_LATER)
        object.feelsFrom_ = shown_ - touched_ < A_GLANCE ? AT_ONCE : A_GLANCE_LATER;
}

void Sight::shows() {
    ++picture_;
    shown_ = now();
}

}  // namespace kit
