#include "app/LoadingBar.h"

#include "game/core/Global.h"

namespace game {

LoadingBar::LoadingBar() : BaseUI({AssetsConstant::LOADSOURCE}) {}

void LoadingBar::construct() {
    const float width = Global::sceneWidth();
    add<kit::Quad>(width, static_cast<float>(Global::STAGE_HEIGHT), kit::BLACK);
    view_ = add<shell::LoadingView>(shell::LoadingView::Pictures{.background = picture("loadingBg"),
                                                                 .band = picture("loading_txtbg"),
                                                                 .frame = picture("loading_fr"),
                                                                 .bar = picture("loading_bar"),
                                                                 .glow = picture("loading_effect")},
                                    width, "请保持在wifi环境下下载");
    setProgress(part_);
}

void LoadingBar::setProgress(double part) {
    part_ = part;
    if (!view_) return;
    view_->tips = tips;
    view_->setProgress(part);
}

}  // namespace game
