#pragma once

#include "features/recruiting/RecruitingShop.h"
#include "game/building/BaseBuildingDialog.h"
#include "game/building/BicolorProgressLine.h"
#include "game/sheets/Sheet.h"

namespace game {

// One of the four houses that draw offers: the list, the chosen one beside it, and the draws on the rail. It shows what
// the models hold; the server's answers reach them through RecruitingCommand.
class RecruitingDialog : public BaseBuildingDialog {
public:
    explicit RecruitingDialog(const RecruitingShop& shop);

    void update(const Value& data) override;
    void onClose() override;

    void showOffers();
    void choose(int offer);            // by its id, if it is there
    void reveal(int offer, int type);  // was drawn just now
    void revealNewest(int count);      // one after the other
    void sold(int place);

protected:
    void construct() override;
    void onUpBuilding() override;

private:
    struct Offer {
        int id = 0, type = 0;
        bool operator==(const Offer&) const = default;
    };

    void addPage();
    void addDraws();
    void select(int index);
    void show(const Offer& offer);
    void showDraws();
    void showNext();
    void flash();

    void order(int count);
    void greet();
    void welcomeBack();
    Widgets page() const;  // all that makes room for whoever talks

    void closeReveal();

    const RecruitingShop& shop_;
    std::shared_ptr<kit::Sprite> container_, offersLayer_, drawsLayer_;
    std::shared_ptr<kit::Sprite> reveal_;  // of what was drawn; null: nothing is shown
    std::shared_ptr<kit::DisplayObject> purse_;
    Sheet page_, draws_;
    std::shared_ptr<kit::ListOf<Offer>> list_;
    std::array<std::shared_ptr<BicolorProgressLine>, 4> bars_;  // of a general
    std::shared_ptr<Price> onePrice_, tenPrice_;
    int hidden_ = 0;  // of the newest offers, which come one after the other
    enum { NOBODY, GREETS, REFUSES } talks_ = NOBODY;
};

}  // namespace game
