#pragma once

#include <string_view>

#include "kit/controls/Label.h"
#include "kit/display/Image.h"

namespace game {

class StockNumber;

// One counter: how much there is of something, beside its picture.
class BaseResourceBar : public kit::Sprite {
public:
    BaseResourceBar(const kit::TexturePtr& ground, const kit::TexturePtr& icon);

    void upNum(int value);
    void changeIcont(const kit::TexturePtr& icon);

private:
    std::shared_ptr<kit::Image> icon_;
    std::shared_ptr<kit::Label> num_labe_;
};

// What the player owns, over a screen: silver, ingots and, where the screen asks for it, a third thing. It follows
// every change.
//
//     IntegratedResourceBar::addchildResourceBar(*container_, IntegratedResourceBar::SkillBook_type);
//     IntegratedResourceBar::addchildResourceBar(*container_, {}, {30, 20});  // silver and ingots alone
class IntegratedResourceBar : public kit::Sprite {
public:
    static constexpr std::string_view rock_type = "rock", technologyBlueprint_type = "technologyBlueprint",
                                      inviteTalentChart_type = "inviteTalentChart", horseSummon_type = "horseSummon",
                                      petSummon_type = "petSummon", SkillBook_type = "skill book";

    static constexpr kit::Point IN_BUILDINGS = {200, 85};

    // Gives the bar back, for screens that hide it for a while.
    static std::shared_ptr<kit::DisplayObject> addchildResourceBar(kit::Sprite& container, std::string_view third = {},
                                                                   kit::Point at = IN_BUILDINGS);

    explicit IntegratedResourceBar(std::string_view third);  // one of the types; empty: none
    void upNumber();

private:
    const StockNumber* third_;
    std::shared_ptr<BaseResourceBar> GoldBar, MoneyBar, thirdParty_bar;
};

}  // namespace game
