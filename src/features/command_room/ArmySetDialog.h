#pragma once

#include "game/sheets/SheetDialog.h"

namespace game {

// Which soldiers a general leads. They join him when the player leaves. News: {gid}.
class ArmySetDialog : public SheetDialog {
public:
    static constexpr std::string_view ID = "ArmySetDialog";

    ArmySetDialog() : SheetDialog(ID, "generals/troops") {}
    void update(const Value& about) override;
    void onClose() override;

protected:
    void construct() override;

private:
    Value wordsOf(int type) const;
    std::string whyNot(int type) const;  // he can't lead them; empty: he can
    void choose(int type);

    int gid_ = 0;
    int chosen_ = 0;                              // 0: none
    std::shared_ptr<kit::ListOf<int>> soldiers_;  // by type
};

}  // namespace game
