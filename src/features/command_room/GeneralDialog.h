#pragma once

#include "features/command_room/GeneralCards.h"
#include "game/sheets/SheetDialog.h"

namespace game {

// One general: what he wears, knows, rides, tames and leads, and what can be done about it. News name him and whether
// he may soar here: {gid, canFly}.
class GeneralDialog : public SheetDialog {
public:
    static constexpr std::string_view ID = "GeneralDialog";

    GeneralDialog();

    void update(const Value& about) override;
    void onClose() override;

    enum Tab { STATUS, EQUIPMENT, OTHER };
    void show(Tab tab, int other = 0);  // which list of the last tab

protected:
    void construct() override;

private:
    void hearStatus();
    void hearTabs();
    void hearSlots();
    void addLight(std::string_view place);

    void showGeneral();  // anew, as the models are now
    void showFigure();
    void showPage();
    void showKind(int tab);  // of equipment

    int kindOf(int slot) const;   // of the pieces that belong there
    int pieceIn(int slot) const;  // 0: none
    std::string slotFor(std::string_view target) const;
    void tappedWorn(int slot);
    void tappedSkill(int slot);
    void tappedCompanion(int slot);
    void openThing(std::string_view kind, int id, int otherId = 0);  // a piece that could take its place
    void unlockSkill();

    void wear(const Choice& piece);
    void take(const Choice& choice);
    void learn(const Choice& skill);

    GeneralPtr genData_;
    int shownType_ = 0;  // whose figure stands there
    bool canFly_ = true, appoints_ = false;
    Tab tab_ = STATUS;
    int other_ = GeneralCards::SKILLS, kind_ = 0;
    int skillNum_ = -1;  // the empty slot that was tapped last
    std::shared_ptr<kit::ListOf<Choice>> pieces_, choices_;
};

}  // namespace game
