#include "game/city/PlainBuilding.h"

#include "game/assets/UIAssets.h"
#include "game/assets/UIFactory.h"
#include "game/city/CityInside.h"
#include "game/rules/Language.h"

namespace game {

void PlainBuilding::construct() {
    constexpr float WIDTH = 420, HEIGHT = 260;
    const auto box = UIFactory::sprite(this, (defaultWidth - WIDTH) / 2, (defaultHeight - HEIGHT) / 2);
    UIAssets::getBlackBgImage(static_cast<int>(WIDTH), static_cast<int>(HEIGHT), box.get());
    UIFactory::label(
        box.get(), {.text = CityInside::nameOf(building_.type), .y = 44, .width = WIDTH, .theme = LABEL_YELLOW_CENTER});
    UIFactory::label(
        box.get(),
        {.text = std::to_string(building_.lv()) + "级", .y = 104, .width = WIDTH, .theme = LABEL_CENTER_BIG});
    UIFactory::button(box.get(), {.label = Language::msg("cityBar_btn_back"),
                                  .x = (WIDTH - 158) / 2,
                                  .y = 172,
                                  .theme = BUTTON_NAME_GREEN,
                                  .onTriggered = [this] { onClose(); }});
    fit();
}

}  // namespace game
