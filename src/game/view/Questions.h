#pragma once

#include <deque>

#include "game/core/AppFacade.h"
#include "game/core/Prompts.h"
#include "game/view/BaseUI.h"

namespace kit {
class Alert;
}

namespace game {

// Asks the player one question at a time, in front of everything.
class Questions : public Mediator {
public:
    static constexpr std::string_view NAME = "QUESTIONS";

    explicit Questions(std::shared_ptr<const BaseUI> layer);  // in front of its stage

    bool isAsking() const { return !asked_.empty(); }
    void escape();  // leaves the question where nothing hangs on that
    bool enter();   // false: it has to be answered by hand

private:
    using Question = GlobalAlert::Question;
    void ask(std::shared_ptr<Question> question);
    void showNext(bool hasWaited = true);
    void answer(GlobalAlert::Handler Question::*handler);
    void closeAlert();
    void leave(const std::function<bool(const Question&)>& isIt);  // unanswered

    std::shared_ptr<const BaseUI> layer_;
    std::deque<std::shared_ptr<Question>> asked_;  // the first one is shown
    std::shared_ptr<kit::Alert> alert_;
};

}  // namespace game
