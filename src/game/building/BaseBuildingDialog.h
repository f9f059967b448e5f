#pragma once

#include "game/building/BaseCityPublicDialong.h"
#include "game/model/BuildBuff.h"
#include "game/view/Dialog.h"

namespace kit {
class Button;
}

namespace game {

class Price;

// What the buildings of the city share: somebody greets the player, the next level has its button and its price, and a
// new level is celebrated.
//
//     void TeaHouse::construct() {
//         …
//         addUpgrade();
//         setTypeAndShow(*this, {table_, cups_}, {{.butType = msg("ok"), .butCallBack = [this] { tweenEff(); }}});
//     }
class BaseBuildingDialog : public Dialog {
public:
    explicit BaseBuildingDialog(std::string_view id, const std::vector<std::string_view>& atlases = {});

    // Takes what every workshop hears: its new level, and that it can't rise any more today.
    void update(const Value& data) override;
    void destroy() override;

protected:
    using Widgets = BaseCityPublicDialong::Widgets;
    using Buttons = BaseCityPublicDialong::Buttons;

    void setTypeAndShow(kit::Sprite& holder, Widgets hides, Buttons buttons = {}, const kit::TexturePtr& statue = {});
    void setNomeyTypeAndShow(kit::Sprite& holder, Widgets hides);  // he lacks ingots; the way to some is a battle
    void tweenEff(std::function<void()> next = {});                // the talk is over; `next` runs when all is back
    void retell();                                                 // what is said has changed
    void removeDialong();                                          // at once; what it hid stays hidden

    void playUpBuilding(kit::Sprite& holder);

    // The ground of the building with its rail, and a layer for all that stands before them.
    std::shared_ptr<kit::Sprite> addRoom(const kit::TexturePtr& ground);

    // The button for the next level, in a container of its own before everything else.
    void addUpgrade();
    virtual void UpBulidGoldLabel();  // what the next level costs, and whether it can be had today
    virtual void onUpBuilding();      // the button was tapped
    void tellTooDear() const;         // the tutorial, which knows where silver is
    const CityBuilding& building() const { return *building_; }

    std::shared_ptr<kit::Sprite> upLvBut_container;
    std::shared_ptr<kit::Button> upBuildingLv_But;

private:
    void hasGrown();
    void showTalk(kit::Sprite& holder, BaseCityPublicDialong::Options options);
    void burst(kit::Sprite& holder);

    const CityBuilding* building_;  // null: not of the city
    int level_ = 0;                 // that is shown
    std::shared_ptr<Price> price_;
    std::shared_ptr<BaseCityPublicDialong> talk_;
    std::vector<kit::TexturePtr> burstFrames_;  // from the first new level on
};

}  // namespace game
