#pragma once

#include "features/bag/BagPages.h"
#include "game/sheets/SheetDialog.h"

namespace game {

struct PieceKind;

// Equipment, a skill, a horse or a pet that nobody uses: what it gives, to raise it a level and to throw it away.
class PieceDialog : public SheetDialog {
public:
    explicit PieceDialog(const BagEntry& entry);

    void update(const Value& thing) override;  // another horse or pet: node is its kind, horseId or petId its number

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
