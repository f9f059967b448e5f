#pragma once

#include <array>

#include "game/model/ScienceModel.h"
#include "game/view/Dialog.h"
#include "kit/controls/Button.h"
#include "kit/controls/Label.h"
#include "kit/display/Image.h"

namespace game {

// One science in the list: its name, its level, and the time left while it is researched.
class SciencerIconItem : public kit::Sprite {
public:
    static constexpr float WIDTH = 132, HEIGHT = 104;

    SciencerIconItem(int index, std::function<void()> chosen);
    void show(bool isChosen);

private:
    void onAddedToStage() override;  // texts take their look there

    int index_;
    std::shared_ptr<kit::Quad> highlight_;
    std::shared_ptr<kit::Label> name_, state_;
};

// The university: sixteen sciences, each of which opens a type of soldier and makes it stronger.
class UniverSityView : public Dialog {
public:
    UniverSityView() : Dialog("UniverSityView") {}

    void update(const Value& data) override;  // what has changed, and the server's reply

protected:
    void construct() override;

private:
    void addIcons();
    void addPanel();
    void choose(int index);
    void showIcons();
    void showPanel();
    void showButtons(const ScienceVo& science);
    void research();
    void finishWhatIsDone();

    void showLevel();
    void grow();
    void hasGrown();

    int chosen_ = 0, level_ = 1;
    std::array<std::shared_ptr<SciencerIconItem>, ScienceModel::scienceCount> icons_;
    std::shared_ptr<kit::Label> title_, growCost_, name_, talk_, stats_, cost_, soldiers_;
    std::shared_ptr<kit::Button> growButton_, upButton_, armButton_;
};

void registerUniversity();

}  // namespace game
