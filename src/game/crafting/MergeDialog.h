#pragma once

#include "game/crafting/BlacksmithShopEffect.h"
#include "game/crafting/Merging.h"
#include "game/sheets/SheetDialog.h"

namespace game {

// One thing takes another of its kind in, for silver and magic stones. It shows what both make before they do.
class MergeDialog : public SheetDialog {
public:
    explicit MergeDialog(const Merging& kind);

    // "equipId" or "stoneId": what shall grow. "kept" and "used": these two are one now.
    void update(const Value& news) override;

protected:
    void construct() override;

private:
    void refresh();
    void openChoice();
    void merge();
    void showStove(int usedType);

    const Merging& kind_;
    int kept_ = 0, used_ = 0;
    int usedType_ = 0;  // its picture is still needed when it is gone
    std::shared_ptr<BlacksmithShopEffect> stove_;
};

}  // namespace game
