/*
 * Shows the log of tasks by kind, and a single task in a dialog of its own. The server sends only
 * ids and whether a task is finished; TaskVo::of() adds names and rewards from the table of that
 * kind. In Task, choose() sets the tab and asks for its list, and update() takes the answer if it
 * still fits. Kinds count from 1 and tabs from 0, so each crossing between them adds or takes off
 * 1.
 */
#include "features/tasks/Task.h"

#include <algorithm>
#include <tuple>

#include "game/assets/UIAssets.h"
#include "game/core/CClog.h"
#include "game/core/MenuType.h"
#include "game/model/UserInfoModel.h"
#include "game/net/Comm.h"
#include "game/rules/Ini_Rules.h"
#include "game/rules/Language.h"
#include "game/session/TaskCommand.h"
#include "game/sheets/SheetDialog.h"
#include "game/view/Registry.h"
#include "kit/display/Clip.h"

namespace game {
namespace {

// Each table has what its kind needs.
template <class Row>
void read(const Table<Row>& tasks, TaskVo& task) {
    const Row* row = tasks.find(task.taskid);
    // Without a row the task keeps its defaults: empty texts, no silver, and one of no prop.
    if (!row) return;
    task.name = row->strName, task.description = row->strDesc;
    task.gold = row->nGold, task.prop = row->nProp;
    // Decided at compile time for each table: a row type without this column leaves the field at
    // its default.
    if constexpr (requires { row->strAim; }) task.aim = row->strAim;
    // A row that says 0 still gives 1, so the prize never reads "X0".
    if constexpr (requires { row->nPropNum; }) task.propNum = std::max(row->nPropNum, 1);
}

// Guards the step from a kind to a tab; a kind outside this range has none.
bool hasTab(int kind) {
    return kind >= TaskCommand::DAILY && kind <= TaskCommand::ARENA;
}

// Null if the task has no known prop; prize() and picture() are empty then.
const Rule_prop* prizeOf(const TaskVo& task) {
    return Ini_Rules::rulePropDict().find(task.prop);
}

}  // namespace

TaskVo TaskVo::of(int type, int taskid, bool isfinish) {
    TaskVo task{.type = type, .taskid = taskid, .isfinish = isfinish};
    // At most one of these matches. For another type only the three values given are set.
    if (type == TaskCommand::DAILY) read(Ini_Rules::ruleNormalTaskDict(), task);
    if (type == TaskCommand::BATTLE) read(Ini_Rules::ruleNpcTaskDict(), task);
    if (type == TaskCommand::GOVERNOR) read(Ini_Rules::ruleDefendTaskDict(), task);
    if (type == TaskCommand::ARENA) read(Ini_Rules::ruleRaceTaskDict(), task);
    return task;
}

std::vector<TaskVo> TaskVo::listed(const Value& list) {
    std::vector<TaskVo> tasks;
    for (const Value& one : list["arr"].items())
        tasks.push_back(of(list["type"].integer(), one["taskid"].integer(), one["isfinish"].integer() == 1));
    // false sorts before true, so the finished come first, and each group goes by id: 5 open, 7
    // finished and 3 open become 7, 3, 5.
    std::ranges::sort(tasks, {}, [](const TaskVo& task) { return std::tuple(!task.isfinish, task.taskid); });
    return tasks;
}

std::string TaskVo::silver() const {
    return Language::msg("task_encourage_1") + std::to_string(gold);
}

std::string TaskVo::prize() const {
    const Rule_prop* item = prizeOf(*this);
    return item ? item->strName + "X" + std::to_string(propNum) : "";
}

std::string TaskVo::picture() const {
    const Rule_prop* item = prizeOf(*this);
    return item ? "GOOD:" + std::to_string(item->nPic) : "";
}

void TaskVo::claim() const {
    // Changes nothing here: isfinish stays until a new list comes.
    server().ask(NET_COMM_TASK_ENCOURAGE, {type, taskid});
}

class TaskInfoDialog : public SheetDialog {
public:
    static constexpr std::string_view ID = "TaskInfoDialog";

    // Holds its own copy, so the dialog doesn't depend on the list it was opened from.
    explicit TaskInfoDialog(TaskVo task) : SheetDialog(ID, "people/task"), task_(std::move(task)) {}

protected:
    void construct() override {
        lay();
        sheet_.fill({{"tab", task_.type - 1},
                     {"name", task_.name},
                     {"aim", task_.type == TaskCommand::DAILY ? task_.aim : std::string()},
                     {"text", taskMarkup(task_.description)},
                     {"silver", task_.silver()},
                     {"prize", task_.prize()},
                     {"picture", task_.picture()},
                     {"isDone", task_.isfinish}});
        sheet_.on("claim", [this] { task_.claim(); });
        sheet_.on("toList", [this] { leaveFor(task_.type); });
        // Leaves for the list even if the tab is the one already lit.
        sheet_.on("tabs", [this](int tab) { leaveFor(tab + 1); });
    }

private:
    void leaveFor(int type) {
        onClose();
        // The log opens on the tab of this kind through the "tab" branch of its update().
        openDialog("Task", {{"tab", type - 1}});
    }

    TaskVo task_;
};

// The log of tasks: a tab for each kind, with the same tabs above and below.
class Task : public SheetDialog {
public:
    static constexpr std::string_view ID = "Task";

    Task() : SheetDialog(ID, "people/tasks") {}

    void onOpen() override {
        // On the first opening the sheet and the list don't exist yet; construct() then makes the
        // choice itself.
        if (constructed()) choose(tab_);
    }

    void onClose() override {  // it opens with the daily ones next time
        tab_ = 0;
        SheetDialog::onClose();
    }

    // A list, which decides the tab, or the "tab" to open.
    void update(const Value& list) override {
        if (list.has("tab")) return choose(list["tab"].integer());
        if (!list.has("arr")) return ask();
        const int kind = list["type"].integer();
        // A list fits if it is of the open tab, or if no request for tasks is under way, in which
        // case nothing newer will replace it.
        const bool isNewest = kind == tab_ + 1 || !server().awaits(NET_COMM_TASK_INFO);
        if (!isNewest || !hasTab(kind)) return;  // he has gone on to another tab
        std::vector<TaskVo> tasks = TaskVo::listed(list);
        const bool hasWords = kind != TaskCommand::ARENA;
        // A list that came unasked may be of another kind, so the tab follows it.
        tab_ = kind - 1;
        sheet_.change({{"tab", tab_},
                       {"none", tasks.empty() && hasWords ? Language::msg("task_empty_" + std::to_string(kind))
                                                          : std::string()}});
        tasks_->renewItems(std::move(tasks),
                           [](const TaskVo& one, const TaskVo& other) { return one.taskid == other.taskid; });
    }

protected:
    void construct() override {
        CClog("task", "TaskMediator", "taskMediator create");
        lay();
        const Sheet::Words<TaskVo> words = [](const TaskVo& task) {
            return Value{{"picture", task.picture()},
                         {"name", task.name},
                         {"nameColour", task.isfinish ? "bright" : "name"},
                         {"inkColour", task.isfinish ? "bright" : "caption"},
                         {"reward", task.silver() + "  " + task.prize()},
                         {"isDone", task.isfinish}};
        };
        tasks_ = sheet_.list<TaskVo>("tasks", words,
                                     {{"claim", &TaskVo::claim}, {"open", [this](const TaskVo& task) { open(task); }}});
        for (const std::string_view bar : {"tabs", "lowerTabs"})
            sheet_.on(bar, [this](int tab) {
                // A tap on the open tab would only ask for the same list again.
                if (tab != tab_) choose(tab);
            });
        // Before choose(), which takes away the stars of the tab that opens.
        glow();
        choose(tab_);
    }

private:
    void open(const TaskVo& task) {
        // The base's onClose(), not this class's own, which would set the tab back to 0.
        SheetDialog::onClose();  // the tab stays for when he comes back
        openDialog(std::make_shared<TaskInfoDialog>(task));
    }

    void choose(int tab) {
        // Rows are emptied only when the tab really changes; choosing the same one again keeps
        // them until the answer comes.
        if (std::exchange(tab_, tab) != tab) tasks_->setItems({});  // those of another kind
        sheet_.change({{"tab", tab}, {"none", ""}});
        // Takes both stars of the tab, the one above and the one below, off the screen and out of
        // the list.
        std::erase_if(stars_, [tab](const auto& star) {
            if (star.first == tab) star.second->removeFromParent();
            return star.first == tab;
        });
        // Last, because it asks for the kind of tab_, which was set above.
        ask();
    }

    void ask() const { server().fetch(NET_COMM_TASK_INFO, {tab_ + 1}); }

    // Over the tabs of kinds in which something is finished, until he has looked there.
    void glow() {
        constexpr float FIRST = 24, APART = 146, RATE = 8;
        stars_.clear();
        for (const Value& kind : UserInfoModel::taskShineArr.items()) {
            // An unknown kind falls to tab 0 and is skipped along with the daily one.
            const int type = kind["task_type"].integer(), tab = hasTab(type) ? type - 1 : 0;
            if (tab == 0) continue;  // with the daily ones it opens
            // One star for each of the two bars of tabs.
            for (const float y : {70.f, 566.f}) {
                const auto star = sheet_.find("stars")->add<kit::Clip>(UIAssets::getTextures("glowShine_"), RATE);
                // It lies over the tab and must let the tap through.
                star->touchable = false;
                // The tabs are 146 apart: kind 3 is tab 2, so its star stands at 24 + 292 = 316.
                star->x = FIRST + APART * static_cast<float>(tab), star->y = y;
                star->setWidth(158), star->setHeight(58);
                stars_.emplace_back(tab, star);
            }
        }
    }

    int tab_ = 0;
    std::shared_ptr<kit::ListOf<TaskVo>> tasks_;
    std::vector<std::pair<int, std::shared_ptr<kit::DisplayObject>>> stars_;  // by tab
};

void enterTasks(Registry& game) {
    game.dialog<Task>({.menu = MenuType::TASK, .isKept = true});
}

}  // namespace game
