#pragma once

#include "game/building/BaseBuildingDialog.h"
#include "game/core/AppFacade.h"
#include "kit/base/Scheduler.h"
#include "kit/controls/Label.h"
#include "kit/display/Image.h"

namespace game {

// What differs between the shrines.
struct Shrine {
    int buildType;
    std::string_view statue, title;  // pictures
    std::string_view bonus;          // the text before its percents
};

// A shrine of the city. Once a day silver is offered here: the shrine rises a level, and the bonus of all generals with
// it. Each level also opens a riddle.
class SacrificeRoom : public BaseBuildingDialog {
public:
    explicit SacrificeRoom(const Shrine& shrine);

    void handMovie();                 // the offering was taken
    void checkAnswerQuestionAgain();  // perhaps there is a riddle to answer now
    void onClose() override;

    int buildType() const { return shrine_.buildType; }

protected:
    void construct() override;
    void onUpBuilding() override;

private:
    std::shared_ptr<kit::Image> centred(kit::Sprite& holder, std::string_view name, float y);
    void addAltar();
    void addButtons();
    void openBuildingQuestionLayer();
    void showGain();
    void flash();
    void numScroll();

    const Shrine& shrine_;
    int shownBonus_ = 0;
    kit::Timer counting_;
    std::shared_ptr<kit::Sprite> container_, altar_;
    std::shared_ptr<kit::Image> hand_;
    std::shared_ptr<kit::Label> nowNumTxt_;
    std::shared_ptr<kit::Button> answerBuilding_Button_;
};

// Hands what the server and the tutorial say to the shrine that is open.
class SacrificeRoomMediator : public Mediator {
public:
    static constexpr std::string_view NAME = "SACRIFICEROOM_MEDIATOR";
    SacrificeRoomMediator();
};

}  // namespace game
