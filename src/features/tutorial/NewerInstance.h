#pragma once

#include <functional>

#include "features/tutorial/Lesson.h"
#include "kit/base/Scope.h"

namespace game {

// Leads the player through one lesson: each step shows what it has, then waits until he has done it.
class NewerInstance {
public:
    NewerInstance(const Lesson& lesson, std::function<void()> finished);
    ~NewerInstance() { onClose(); }
    NewerInstance(const NewerInstance&) = delete;

    void start() { process(); }
    void onMenuClick(std::string_view type);
    void onBtnClick(std::string_view name);
    void onCommReceived(const Value& reply);
    void onClose();  // without having learnt it

private:
    using Place = std::size_t;

    const LessonStep& step() const { return lesson_.steps[workMark_]; }
    void process();
    void showWords();
    void talk();
    void answer(Place at);
    void await();
    bool awaits(std::string_view condition) const;
    void onNext(Place from);  // once from each step
    void clean();

    const Lesson& lesson_;
    std::function<void()> finished_;
    Place workMark_ = 0;
    bool isWaiting_ = false;
    kit::Scope scope_;
};

}  // namespace game
