#pragma once

#include "game/sheets/SheetDialog.h"

namespace game {

// How a general comes to the experience that he lacks: for silver, or by an item. News: {gid}; all others: something
// has changed.
class LvUpDialog : public SheetDialog {
public:
    static constexpr std::string_view ID = "LvUpDialog";

    LvUpDialog() : SheetDialog(ID, "generals/level-up") {}
    void update(const Value& about) override;
    void onClose() override;

protected:
    void construct() override;

private:
    void choose(int option);

    int gid_ = 0;
};

}  // namespace game
