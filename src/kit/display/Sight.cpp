#include "kit/display/Sight.h"

#include <limits>

#include "kit/base/Scheduler.h"
#include "kit/display/Sprite.h"

namespace kit {
namespace {

constexpr int A_GLANCE = 400;  // ms
constexpr std::int64_t NOT_SHOWN = std::numeric_limits<std::int64_t>::max();

std::int64_t now() {
    return Scheduler::current().clock().ticks();
}

}  // namespace

DisplayObject* Sight::known(DisplayObject* under) const {
    for (DisplayObject* at = under; at; at = at->parent())
        if (now() < at->feelsFrom_) under = at->parent();
    return under;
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

void Sight::draws(DisplayObject& object, bool isHeldBack) {
    const bool isNew = object.drawnIn_ < picture_ - 1;
    if (!isHeldBack) object.drawnIn_ = picture_;
    if (object.feelsFrom_ == NOT_SHOWN) object.feelsFrom_ = shown_ + A_GLANCE;  // a slow machine has drawn it for long
    if (!isNew) return;
    const bool isExpected = shown_ - touched_ < A_GLANCE;  // while one is held back he sees nothing else come
    object.feelsFrom_ = isExpected && !isHeldBack ? 0 : NOT_SHOWN;
}

void Sight::shows() {
    ++picture_;
    shown_ = now();
}

}  // namespace kit
