#include "features/world_map/PushNpcItem.h"

#include "game/sheets/SheetFile.h"

namespace game {

PushNpcItem::PushNpcItem(int node, const std::string& caption, std::function<void()> tapped)
    : sheet_(*this, SheetFile::items("map/campaign-place")), castle_(sheet_.find<kit::DisplayObject>("castle")) {
    sheet_.fill({{"castle", "HALVEX_NPCMAPS:glow_" + std::to_string(node)}, {"name", "HALVEX_NPCMAPS:" + caption}});
    onTap(life(), [this, tapped = std::move(tapped)] {
        if (sheet_.words()["isOpen"].boolean()) tapped();
    });
}

void PushNpcItem::currentPassed(bool isPassed, int prize) {
    sheet_.change({{"isPassed", isPassed}, {"prize", isPassed || prize <= 0 ? "" : std::to_string(prize)}});
}

}  // namespace game
