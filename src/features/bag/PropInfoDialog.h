#pragma once

#include "features/bag/BagPages.h"
#include "game/sheets/SheetDialog.h"

namespace game {

// One kind of item, or a gem: what it is for, to use it and to throw it away.
class PropInfoDialog : public SheetDialog {
public:
    static constexpr std::string_view ID = "PropInfoDialog";

    explicit PropInfoDialog(const BagEntry& entry) : SheetDialog(ID, "town/item"), entry_(entry) {}

protected:
    void construct() override;

private:
    void showWords();
    void drop();

    BagEntry entry_;
};

// How many of an item shall be thrown away.
class PropDisertDialog : public SheetDialog {
public:
    static constexpr std::string_view ID = "PropDisertDialog";

    explicit PropDisertDialog(int type) : SheetDialog(ID, "town/discard"), type_(type) {}

protected:
    void construct() override;

private:
    int type_;
};

// What the button "使用" does with an item: the server is asked, or the player reads where he can use it.
void useProp(int type);

}  // namespace game
