#pragma once

#include <array>

#include "features/command_room/EmbattlePosition.h"
#include "features/command_room/Formation.h"
#include "game/sheets/SheetDialog.h"
#include "game/widgets/DraggedGround.h"

namespace game {

// The command room: the player's formation on a ground wider than the screen, and what is for sale beside it.
class EmbattleDialog : public SheetDialog {
public:
    static constexpr std::string_view ID = "EmbattleDialog";

    EmbattleDialog();

    void onOpen() override;
    void update(const Value&) override { showData(); }
    void onClose() override;
    bool leave() override;
    void destroy() override;

protected:
    void construct() override;

private:
    using Place = std::shared_ptr<EmbattlePosition>;

    void layGround();
    void nameCaptain();  // lessons point at him by name
    void lookForCaptain();
    bool pointsAtCaptain() const;
    void addPlaces();
    void hearButtons();
    void showData();  // as the formation is now: moves that are not saved are lost
    void showPlaces(const std::vector<int>& generals);
    std::vector<int> arrangement() const;  // general ids by place, as the player has moved them
    void showButtons();
    void sortFigures();

    void tapped(EmbattlePosition& place);
    void switchMode();
    void stepBack(bool back);  // until all nine places are in sight; then to where nobody is hidden
    void ride();

    void drag(EmbattlePosition& place, const kit::Touch& touch);
    void follow(EmbattlePosition& place, kit::Point finger);
    void drop(EmbattlePosition& place);
    void settle(const Place& place);  // goes where it belongs

    std::shared_ptr<DraggedGround> ground_;
    std::shared_ptr<kit::Sprite> field_, figures_;  // rings and figures; the latter alone
    std::array<std::shared_ptr<kit::Image>, Formation::PLACES> rings_;
    std::array<Place, Formation::PLACES + Formation::OFFERS> heros_;
    std::vector<int> drawnFrom_;  // the formation before he moved anybody
    bool arranges_ = false;
    int target_ = -1;  // which place the dragged general would take
};

// The scene behind it, which has nothing of its own.
class CommandingRoom : public BaseUI {
protected:
    void construct() override { openDialog(EmbattleDialog::ID); }
};

}  // namespace game
