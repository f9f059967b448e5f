#include "kit/display/Snapshot.h"

#include "kit/display/Glyphs.h"
#include "kit/display/Painter.h"
#include "kit/display/Surface.h"

namespace kit {

void Snapshot::draw(Painter& painter, const Brush& brush) {
    const bool isLost = picture_ && !picture_->surface()->isLoaded();  // with the GPU's memory
    if (!picture_ || isLost || sharpness_ != textSharpness()) {
        const Rect all = bounds();
        if (all.isEmpty()) return;
        corner_ = {all.x, all.y};
        sharpness_ = textSharpness();
        picture_ = painter.painted(all, brush, [this](Painter& into, const Brush& own) { Sprite::draw(into, own); });
    }
    painter.quad(*picture_, {corner_.x, corner_.y, picture_->width(), picture_->height()}, picture_->uv(), brush, true);
}

}  // namespace kit
