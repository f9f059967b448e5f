#pragma once

#include "game/crafting/Merging.h"
#include "game/sheets/Sheet.h"

namespace game {

// All that may take another thing in, on a tab for each kind. A tap opens the dialog in which it does. It shows by
// itself what the player wins or loses.
class MergeShelf {
public:
    MergeShelf(kit::Sprite& holder, const Merging& kind, std::string_view sheet, std::function<void()> goBack);

    std::function<void()> onOpen;  // one was tapped

private:
    void refresh();

    const Merging& kind_;
    int tab_ = 0;
    Sheet sheet_;
    std::shared_ptr<PagedGrid<MergeItem>> things_;
};

}  // namespace game
