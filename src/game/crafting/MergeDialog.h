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

// What can be taken in: a tap chooses it.
class MergeChoice : public SheetDialog {
public:
    using Chosen = std::function<void(const MergeItem& item)>;

    MergeChoice(const Merging& kind, std::vector<MergeItem> items, Chosen chosen);

protected:
    void construct() override;

private:
    const Merging& kind_;
    std::vector<MergeItem> items_;
    Chosen chosen_;
};

}  // namespace game
