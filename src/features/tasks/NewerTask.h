#pragma once

#include "game/sheets/SheetDialog.h"

namespace game {

// One of the newcomers' tasks. It is there from a stage on, as long as one of its lessons is not done.
struct NewerTaskVo {
    int taskid = 0;
    bool isfinish = false;

    bool isOpen(int passedStage) const;
    int firstLesson() const;  // that is not done; 0: none
    std::string aim() const;  // with its places in green
};

// What a new player may do next. A tap leads there.
class NewerTask : public SheetDialog {
public:
    static constexpr std::string_view ID = "NewerTask";

    NewerTask() : SheetDialog(ID, "people/newcomers-tasks") {}

    void update(const Value& list) override;

    static std::vector<NewerTaskVo> listed(const Value& tasks);

protected:
    void construct() override;

private:
    void go(const NewerTaskVo& task);

    std::shared_ptr<kit::ListOf<NewerTaskVo>> tasks_;
};

// Keeps the menu's number of them right, whether the dialog is open or not.
class NewerTaskMediator : public Mediator {
public:
    NewerTaskMediator();
};

}  // namespace game
