#pragma once

#include <array>

#include "game/sheets/SheetDialog.h"

namespace game {

// A riddle with its picture and four answers. The player has to choose one: nothing else closes it.
//
//     openDialog(AnswerPanel::ofTown(7));  // the strategist hears the answer
class AnswerPanel : public SheetDialog {
public:
    static constexpr std::string_view ID = "AnswerPanel";

    struct Riddle {
        std::string atlas;
        int number = 0;  // names its picture
        std::string title, content;
        std::array<std::string, 4> answers;
    };
    // What the server tells of a riddle, before it is asked and after it was answered.
    enum News { WRONG, SOLVED, ASKS, TOMORROW, NO_MORE, HOUSE_IS_FULL };
    using OnAnswer = std::function<void(int answer)>;  // 1 to 4; the panel is closed by then

    AnswerPanel(std::string_view id, Riddle riddle, OnAnswer onAnswer);

    // Null when there is no such riddle.
    static std::shared_ptr<AnswerPanel> ofLevel(int level, OnAnswer onAnswer);
    static std::shared_ptr<AnswerPanel> ofTown(int number);

    const Riddle& riddle() const { return riddle_; }

protected:
    static std::string atlasOf(int number);  // of the riddles of levels and shrines
    template <class Rule>
    static Riddle riddleOf(const Rule& rule, int number, std::string atlas) {
        Riddle riddle{std::move(atlas), number, {}, rule.strContent, {}};
        if constexpr (requires { rule.strTitle; }) riddle.title = rule.strTitle;
        riddle.answers = {rule.strItem1, rule.strItem2, rule.strItem3, rule.strItem4};
        return riddle;
    }
    void construct() override;

private:
    void answer(int number);

    Riddle riddle_;
    OnAnswer onAnswer_;
};

}  // namespace game
