#include "game/battle_hud/NewResView.h"

#include "game/core/Global.h"
#include "kit/display/Clip.h"
#include "kit/display/Tween.h"

namespace game {

NewResView::NewResView(std::string_view atlas) : BaseUI({atlas}) {
    touchable = false;
    x = Global::sceneWidth() / 2 + 30;
    y = 120;
}

void NewResView::construct() {
    constexpr float RATE = 8;
    const auto banner = kit::centred(add<kit::Clip>(pictures("win_"), RATE));
    banner->opacity = 0;
    kit::animate(banner, {.opacity = 1}, {.seconds = 0.5});
    kit::animate(banner, {.opacity = 0}, {.seconds = 0.2, .delay = 1.5, .onEnd = [this] { removeFromParent(); }});
}

}  // namespace game
