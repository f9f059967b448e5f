#pragma once

#include "game/sheets/SheetDialog.h"

namespace game {

// The player's friends, of whom one shall get the letter.
class RecipientsPanel : public SheetDialog {
public:
    static constexpr std::string_view ID = "RecipientsPanel";
    using Chosen = std::function<void(const std::string& nickname)>;

    explicit RecipientsPanel(Chosen chosen) : SheetDialog(ID, "people/recipients"), chosen_(std::move(chosen)) {}

protected:
    void construct() override;

private:
    Chosen chosen_;
};

}  // namespace game
