#pragma once

#include "game/core/AppFacade.h"
#include "game/model/BuildBuff.h"
#include "game/view/Dialog.h"
#include "kit/display/Image.h"

namespace kit {
class Button;
class Clip;
class Label;
}  // namespace kit

namespace game {

// What differs between the shrines.
struct Shrine {
    int buildType;
    std::string_view statue, title;  // pictures
    std::string_view bonus;          // the text before its percents
};

// A shrine of the city. Once a day silver is offered here: the shrine rises a level, and the bonus of all generals with
// it. Each level also opens a riddle.
class SacrificeRoom : public Dialog {
public:
    explicit SacrificeRoom(const Shrine& shrine);

    void handMovie();                 // the offering was taken
    void checkAnswerQuestionAgain();  // perhaps there is a riddle to answer now

    void questionInfo(int riddle);                    // dares the player
    void questionFailed(int riddle, int needGold);    // wrong; another try costs that much
    void questionAnswer(int riddle, int rewardGold);  // right

protected:
    void construct() override;

private:
    void addButtons();
    void UpBulidGoldLabel();
    void glow(bool on);
    void sacrificeBuildUpgrade();
    void openBuildingQuestionLayer();
    void showGain();
    void numScroll();

    const Shrine& shrine_;
    const CityBuilding& building_;
    int shownBonus_ = 0;
    std::shared_ptr<kit::Image> hand_, upBuildingLv_Icon_;
    std::shared_ptr<kit::Label> level_, nowNumTxt_, upBuilding_label_;
    std::shared_ptr<kit::Button> upBuildingLv_But_, answerBuilding_Button_;
    std::vector<std::shared_ptr<kit::Clip>> glow_;
};

// Hands what the server says to the shrine that is open.
class SacrificeRoomMediator : public Mediator {
public:
    static constexpr std::string_view NAME = "SACRIFICEROOM_MEDIATOR";
    static constexpr std::string_view SACRIFICEROOM_UPDATA = "SACRIFICEROOM_UPDATA",
                                      SACRIFICEROOM_BUILDING_QUESTIONINFO = "SACRIFICEROOM_QUESTIONINFO",
                                      SACRIFICEROOM_BUILDING_QUESTIONRESPONSE = "SACRIFICEROOM__QUESTIONRESPONSE",
                                      SACRIFICEROOM_BUILDING_QUESTION_CHECK = "SACRIFICEROOM__QUESTION_CHECK";
    SacrificeRoomMediator();
};

void registerShrines();

}  // namespace game
