#include "game/view/MaskMediator.h"

#include <algorithm>

#include "game/assets/UIFactory.h"
#include "game/core/Global.h"
#include "game/view/Newer.h"

namespace game {

void newerMask::construct() {
    constexpr float BEYOND = 200;
    const kit::Point origin = newerOrigin();
    const float left = std::min(0.F, origin.x - BEYOND), right = Global::SCENE_WIDTH - left;
    const float top = -BEYOND, bottom = Global::SCENE_HEIGHT + BEYOND;
    const float x = origin.x + hole_.x, y = origin.y + hole_.y, endX = x + hole_.width, endY = y + hole_.height;
    for (const kit::Rect& piece : {kit::Rect{left, top, x - left, bottom - top},
                                   {endX, top, right - endX, bottom - top},
                                   {x, top, hole_.width, y - top},
                                   {x, endY, hole_.width, bottom - endY}}) {
        const auto dark = UIFactory::quad(
            this, {.x = piece.x, .y = piece.y, .width = piece.width, .height = piece.height, .color = 0x0B0705});
        dark->opacity = 0.7F;
    }
    fit();
}

MaskMediator::MaskMediator(std::shared_ptr<BaseUI> layer) : Mediator(NAME), layer_(std::move(layer)) {
    on(ADD_MASK, [this](const Notification& n) { show(n.body.thing<newerMask>()); });
    on(DEL_MASK, [this](const Notification& n) {
        if (shown_ && shown_->maskId == n.body.integer()) remove();
    });
    on(DEL_ALLMASK, [this](const Notification&) { remove(); });
}

void MaskMediator::show(std::shared_ptr<newerMask> mask) {
    if (!mask || (shown_ && shown_->maskId > mask->maskId)) return;
    remove();
    shown_ = layer_->add(std::move(mask));
}

void MaskMediator::remove() {
    if (shown_) shown_->removeFromParent();
    shown_.reset();
}

}  // namespace game
