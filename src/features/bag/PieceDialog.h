#pragma once

#include "features/bag/BagPages.h"
#include "game/sheets/SheetDialog.h"

namespace game {

struct PieceKind;

// Equipment or a skill that nobody uses: what it gives, to raise it a level and to throw it away.
class PieceDialog : public SheetDialog {
public:
    explicit PieceDialog(const BagEntry& entry);

protected:
    void construct() override;

private:
    void showWords();
    void grow();
    void drop();

    BagEntry entry_;
    const PieceKind& kind_;
    std::string largePicture_;  // of equipment; all others show that of the bag
};

}  // namespace game
