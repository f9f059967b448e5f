#pragma once

#include "game/rules/Quizzes.h"
#include "game/sheets/AnswerPanel.h"

namespace game {

// A riddle of a shrine. The player may also ask everybody for help, and answer another time.
class BuildingAnswerPanel : public AnswerPanel {
public:
    explicit BuildingAnswerPanel(const Rule_building_question& riddle);

protected:
    void construct() override;

private:
    void sendHelpInfoToChat();

    const Rule_building_question& riddle_;
};

}  // namespace game
