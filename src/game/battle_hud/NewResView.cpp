#include "game/battle_hud/NewResView.h"

#include "kit/display/Clip.h"
#include "kit/display/Tween.h"

namespace game {

NewResView::NewResView(std::string_view atlas) : BaseUI({atlas}) {
    touchable = false;
}

void NewResView::construct() {
    constexpr float RATE = 8;
    const auto banner = kit::centred(add<kit::Clip>(pictures("win_"), RATE));
    banner->opacity = 0;
    kit::animate(banner, {.opacity = 1}, {.seconds = 0.5, .onEnd = [banner = banner.get()] {
                                              kit::animate(banner->shared_from_this(), {.opacity = 0},
                                                           {.seconds = 0.2, .delay = 1});
                                          }});
}

}  // namespace game
