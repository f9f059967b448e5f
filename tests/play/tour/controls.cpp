#include <algorithm>

#include "Tour.h"
#include "controls/ControlsPage.h"
#include "kit/display/Image.h"

// Every control in every look and state, over everything else.
const Stage controls("controls", [](Player& player) {
    for (const ControlsPage& page : CONTROLS_PAGES) {
        const kit::Stage& stage = player.stage();
        const auto ground = player.stage().add<kit::Sprite>();
        ground->add<kit::Quad>(stage.stageWidth(), stage.stageHeight(), 0x2A1F18);
        const auto sheet = ground->add<kit::Sprite>();
        page.build(*sheet);
        sheet->scaleX = sheet->scaleY = std::min(stage.stageWidth() / page.width, stage.stageHeight() / page.height);
        player.wait(0.3);
        player.picture(std::string("controls-") + page.name);
        if (page.play) page.play(player);
        ground->removeFromParent();
    }
});
