#pragma once

#include "game/rules/Quizzes.h"
#include "game/view/Dialog.h"

namespace game {

// A riddle of a shrine with its four answers. It closes only when one is chosen.
class BuildingAnswerPanel : public Dialog {
public:
    explicit BuildingAnswerPanel(const Rule_building_question& riddle);

protected:
    void construct() override;

private:
    void answer(int number);

    const Rule_building_question& riddle_;
};

}  // namespace game
