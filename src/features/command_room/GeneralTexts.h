#pragma once

#include "game/model/GeneralArrModel.h"
#include "game/sheets/SheetDialog.h"

namespace game {

// A general's life and what each level gives him. News: {gid}.
class IntroDialog : public SheetDialog {
public:
    static constexpr std::string_view ID = "IntroDialog";

    IntroDialog() : SheetDialog(ID, "generals/biography") {}
    void update(const Value& about) override;

protected:
    void construct() override { lay(); }
};

// A new name for a general, for a card or ingots. News: {gid}.
class RenameDialog : public SheetDialog {
public:
    static constexpr std::string_view ID = "RenameDialog";

    RenameDialog() : SheetDialog(ID, "generals/rename") {}
    void update(const Value& about) override;

protected:
    void construct() override;

private:
    void change();

    int gid_ = 0;
};

}  // namespace game
