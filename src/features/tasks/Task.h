#pragma once

#include "game/sheets/SheetDialog.h"

namespace game {

// A task of the server's, with what the tables say of it.
struct TaskVo {
    int type = 0, taskid = 0;  // kinds as TaskCommand has them
    bool isfinish = false;     // … and its reward not taken
    std::string name = {}, aim = {}, description = {};
    int gold = 0, prop = 0, propNum = 1;

    static TaskVo of(int type, int taskid, bool isfinish);
    static std::vector<TaskVo> listed(const Value& list);  // finished ones first

    std::string silver() const, prize() const;
    std::string picture() const;
    void claim() const;
};

// The log of tasks: a tab for each kind, with the same tabs above and below.
class Task : public SheetDialog {
public:
    static constexpr std::string_view ID = "Task";

    Task() : SheetDialog(ID, "people/tasks") {}

    void onOpen() override;
    void onClose() override;                  // it opens with the daily ones next time
    void update(const Value& list) override;  // a list; what it holds decides the tab
    static void show(int type);

protected:
    void construct() override;

private:
    void open(const TaskVo& task);
    void choose(int tab);
    void glow();

    int tab_ = 0;
    std::shared_ptr<kit::ListOf<TaskVo>> tasks_;
    std::vector<std::pair<int, std::shared_ptr<kit::DisplayObject>>> stars_;  // by tab
};

}  // namespace game
