#pragma once

#include "game/view/BaseUI.h"
#include "kit/display/Clip.h"

namespace game {

// A general as a small figure that stands on its place with his feet and does one thing again and again. He looks to
// the left; his picture's number is `nHeadPic` of his rule. 1 is how he waits on screens, the others are the actions
// of ArtBank.
//
//     const auto hero = add<GeneralView>(rule.nHeadPic, 3, general.strName);  // walks, his name above him
class GeneralView : public BaseUI {
public:
    explicit GeneralView(int imgId, int state = 1, std::string nameStr = {});

protected:
    void construct() override;
    static std::string running(int imgId) { return CCpath(AssetsConstant::GENERALS_RUN, imgId); }  // the atlas

private:
    int state_;
    std::string nameStr_;
};

// A guest of the tavern: he stands, and shows what he can when he is told to.
class WineBarGeneralView : public GeneralView {
public:
    static constexpr std::string_view SHOW_MOCIECLIP_COMPLETE = "show MocieClip Complete";  // his parent hears it

    explicit WineBarGeneralView(int imgId, bool playControl = false);  // without it he waits like everybody

    void ShowMC();  // twice, from the beginning

protected:
    void construct() override;

private:
    void onRemovedFromStage() override {
        if (playMC_) playMC_->stop();
    }
    void passed();

    bool playControl_;
    int passes_ = 0;
    std::shared_ptr<kit::Image> StandImage_;
    std::shared_ptr<kit::Clip> playMC_;
};

// A general of the formation. He stands, rides (3, with the type of his horse), or trains: then he does what `state`
// names, rests for some seconds and does it again.
class TrainGeneralView : public BaseUI {
public:
    enum State { STANDS = 2, RIDES = 3 };

    explicit TrainGeneralView(int imgId, int state = 1, int horseType = 0);

    void movieStart();  // a new rest is drawn

protected:
    void construct() override;

private:
    void mount();
    void train();

    int state_, horseType_;
    std::shared_ptr<kit::Clip> movieClip1_, movieClip2_;  // stands, and does it
};

}  // namespace game
