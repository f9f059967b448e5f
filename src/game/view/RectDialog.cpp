#include "game/view/RectDialog.h"

#include "game/assets/UIFactory.h"
#include "game/core/Global.h"
#include "kit/display/Filter.h"
#include "kit/display/Stage.h"

namespace game {

RectDialog::RectDialog(Value tip, const kit::Rect& rect)
    : Dialog(ID, {AssetsConstant::NEWER}), tip_(std::move(tip)), rect_(rect) {
    isModel = false;
}

void RectDialog::construct() {
    stage()->onTouch(scope(), [this](const kit::Touch& touch) {
        if (touch.phase == kit::TouchPhase::Ended) tapped();
    });
    const kit::Point origin = newerOrigin();
    const auto frame = add<kit::SlicedImage>(picture("rect"), kit::Rect{4, 4, 28, 28});
    frame->x = origin.x + rect_.x, frame->y = origin.y + rect_.y;
    frame->setWidth(rect_.width), frame->setHeight(rect_.height);
    frame->touchable = false;
    frame->filter = kit::Filter::glowing(0xFFA020, 8, 2);
    const auto tip = std::make_shared<newerTips>(tip_);
    tip->x = origin.x + static_cast<float>(tip_["tipsX"].integer());
    tip->y = origin.y + static_cast<float>(tip_["tipsY"].integer());
    add(tip);
}

void RectDialog::tapped() {
    const auto self = shared_from_this();
    dispatch(CLOSE, "CANCEL", true);
    onClose();
}

}  // namespace game
