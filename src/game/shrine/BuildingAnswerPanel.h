#pragma once

#include "game/rules/Quizzes.h"
#include "game/view/Dialog.h"

namespace game {

// A riddle of a shrine with its picture and four answers. It closes only when one is chosen, or when the player asks
// everybody for help.
class BuildingAnswerPanel : public Dialog {
public:
    explicit BuildingAnswerPanel(const Rule_building_question& riddle);

protected:
    void construct() override;

private:
    void addPicture();
    void addAnswers();
    void answer(int number);
    void sendHelpInfoToChat();

    const Rule_building_question& riddle_;
};

}  // namespace game
