#pragma once

#include "features/recruiting/RecruitingShop.h"
#include "game/sheets/SheetScene.h"

namespace game {

// What a house has drawn just now: a general with his deeds, an animal, or a skill over the list. It says when it is
// over; before a curtain, after a moment, so does a tap.
class DrawReveal : public kit::Sprite {
public:
    struct Answers {
        std::function<void()> leave;
        std::function<void()> again = {}, take = {};  // of a general
    };
    DrawReveal(const RecruitingShop& shop, int type, Answers answers);

    static std::string_view sheetOf(const RecruitingShop& shop);
    static bool hasCurtain(const RecruitingShop& shop) { return shop.what != Gain::SKILL; }

private:
    void showGeneral(int type);
    void showAnimal(const RecruitingShop& shop, int type);
    void hearTaps(double deaf);  // seconds

    const Answers answers_;
    std::shared_ptr<SheetScene> scene_;
};

}  // namespace game
