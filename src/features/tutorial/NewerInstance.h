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

    static inline bool isSent = false;  // somebody has led the player where he is, and he has done nothing there yet

    void start();
    void lead(bool leads);   // only who leads points and speaks; the others just hear what the player does
    void lookAfterPlayer();  // now and then: has he gone another way?
    void onMenuClick(std::string_view type);
    void onBtnClick(std::string_view name, bool isPast);
    void onCommReceived(const Value& reply);
    void onTooDear(int silver);  // he can't pay for what he has tapped; 0: with what no battle brings
    void onClose();              // without having learnt it

private:
    using Place = std::size_t;

    const LessonStep& step() const { return lesson_.steps[workMark_]; }
    void process();
    void showWords();
    void pointAt(const LessonStep* hand);  // null: at nothing
    void pointOut();
    bool isFulfilled() const;
    bool isPoor() const;
    void talk();
    void answer(Place at);
    void await();
    bool awaits(std::string_view condition) const;
    void onNext(Place from);  // once from each step
    void clean();

    const Lesson& lesson_;
    std::function<void()> finished_;
    Place workMark_ = 0;
    bool isWaiting_ = false, leads_ = false;
    int price_ = 0;                     // the silver that he lacked for this step
    const LessonStep* hand_ = nullptr;  // whose hand is shown: that of the step, or of a door on the way there
    LessonStep wayOut_;
    int lost_ = 0;  // looks without a hand to follow
    kit::Scope scope_;
};

}  // namespace game
