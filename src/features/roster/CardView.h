#pragma once

#include "game/model/GeneralArrModel.h"
#include "game/sheets/SheetDialog.h"

namespace game {

// All generals, and one of them in full. News: {view: "card"}. For {view: "fly", gid} it lists who can be given up so
// that this one soars, and a long press shows one of the picked in full. All other news: something has changed.
class CardView : public SheetDialog {
public:
    static constexpr std::string_view ID = "CardView";

    CardView() : SheetDialog(ID, "generals/roster") {
        tips_.isThere = [this](std::string_view) { return !isRoster(); };
    }
    void update(const Value& about) override;
    void onClose() override;

protected:
    void construct() override;

private:
    enum Tab { ALL, AT_HAND, FROM_AFAR };
    bool isRoster() const { return !flyData_ || peeks_; }
    Value cardOf(int gid) const;
    void hearRoster();
    void showArrows();
    void showView();
    void showCards();
    void tapped(int gid);

    void showGeneral(const GeneralPtr& general);
    void changeDuty();

    void hearPlaces();
    void showPicks();
    void showPicked();
    void touchedPlace(int place, const kit::Touch& touch);
    void tappedPlace(int place);
    void pick(int gid);
    void peekAt(const GeneralPtr& general);  // at one of the picked

    std::shared_ptr<kit::ListOf<int>> cards_;  // general ids
    GeneralPtr genData_;                       // who is shown in full
    GeneralPtr flyData_;                       // who shall soar; null: the roster
    Tab tab_ = ALL;
    bool peeks_ = false, hearsPlaces_ = false;
    int nextPlace_ = -1;  // which the player has chosen for the next one
    int picked_ = 0;      // the last one
    kit::Timer longPress_;
};

}  // namespace game
