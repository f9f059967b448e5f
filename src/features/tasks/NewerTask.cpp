/*
 * Lists the newcomers' tasks that are open or finished, and leads a tapped one to its next lesson
 * or to its reward. The mediator keeps the server's latest list even while the dialog is closed,
 * and sends the menu its count. The dialog starts from that kept list and asks the server only if
 * there is none or the lessons are over. Both filter through NewerTaskVo::listed(), so the menu's
 * number and the rows follow the same rule.
 */
#include "features/tasks/NewerTask.h"

#include <algorithm>
#include <optional>

#include "game/core/Global.h"
#include "game/core/MenuType.h"
#include "game/core/Notifications.h"
#include "game/model/UserInfoModel.h"
#include "game/net/Comm.h"
#include "game/rules/Ini_Rules.h"
#include "game/rules/MathUtils.h"
#include "game/session/TaskCommand.h"
#include "game/sheets/SheetDialog.h"
#include "game/view/Registry.h"
#include "kit/base/Utf8.h"

namespace game {
namespace {

constexpr int FIRST = 501, STAGE_OF_FIRST = 10007;
constexpr int WITHOUT_LESSON = 505;

// Kept as it came, unfiltered, so that listed() can judge it by the stage the player has reached
// when the dialog opens.
std::optional<Value> newest;  // list of the server, as long as the line has held

// A text that is empty or no number gives 0, which the callers take for "none".
int numberIn(const kit::Xml& lesson, const char* name) {
    return std::atoi(lesson.child(name).text().c_str());
}

void leadTo(const kit::Xml& lesson) {
    const std::string menu = lesson.child("menu").text(), &scene = Global::CURRENT_SCENE;
    const int building = numberIn(lesson, "building");
    // Nothing to do if he is already in the COMMAND scene that the lesson wants, or if it wants a
    // building while he is in COMPETE.
    if ((building && scene == MenuType::COMPETE) || (menu == MenuType::COMMAND && scene == menu)) return;
    // The menu comes first, then the building within it; a lesson without a building ends at the
    // menu.
    chooseMenu(menu);
    if (building) enterBuilding(building);
}

}  // namespace

int NewerTaskVo::firstLesson() const {
    // The first match in the order of the table wins. The id returned is a key of that table, so
    // go() can use at() on it.
    for (const auto& [id, lesson] : Ini_Rules::ruleNewerDict())
        if (numberIn(lesson, "task") == taskid && !NewerArrModel::isLearnt(id)) return id;
    return 0;
}

bool NewerTaskVo::isOpen(int passedStage) const {
    // Task and stage rise together: 10007 - 501 is 9506, so task 501 opens at stage 10007 and 503
    // at 10009. Once the player is no longer learning, none is open.
    if (passedStage < MathUtils::sum(taskid, STAGE_OF_FIRST - FIRST) || !UserInfoModel::isLearning()) return false;
    return taskid == WITHOUT_LESSON || firstLesson() != 0;
}

std::string NewerTaskVo::aim() const {
    const Rule_newer_task* task = Ini_Rules::ruleNewerTaskDict().find(taskid);
    // The brackets themselves stay in the text and turn green with what they enclose. A task
    // without a rule has an empty aim.
    return task ? kit::replaced(kit::replaced(task->strAim, "【", "<font color='#00ff00'>【"), "】", "】</font>") : "";
}

std::vector<NewerTaskVo> NewerTaskVo::listed(const Value& tasks) {
    std::vector<NewerTaskVo> all;
    for (const Value& one : tasks.items()) {
        const NewerTaskVo task{.taskid = one["taskid"].integer(), .isfinish = one["isfinish"].integer() == 1};
        // A finished task stays listed even when it is no longer open, or its reward could not be
        // fetched.
        if (task.isfinish || task.isOpen(UserInfoModel::passRoundNpcType)) all.push_back(task);
    }
    // Stable, so the server's order holds among the finished and among the rest.
    std::ranges::stable_sort(all, std::greater(), &NewerTaskVo::isfinish);
    return all;
}

// What a new player may do next. A tap leads there.
class NewerTask : public SheetDialog {
public:
    static constexpr std::string_view ID = "NewerTask";

    NewerTask() : SheetDialog(ID, "people/newcomers-tasks") {}

    void update(const Value& list) override {
        // Without a list there is nothing to show yet; the rows wait for the answer.
        if (!list.has("arr")) return ask();
        std::vector<NewerTaskVo> tasks = NewerTaskVo::listed(list["arr"]);
        // Must come before the next line, which moves the tasks away.
        sheet_.change({{"isEmpty", tasks.empty()}});
        tasks_->renewItems(std::move(tasks),
                           [](const NewerTaskVo& one, const NewerTaskVo& other) { return one.taskid == other.taskid; });
    }

protected:
    void construct() override {
        lay();
        const Sheet::Words<NewerTaskVo> words = [](const NewerTaskVo& task) {
            return Value{{"aim", task.aim()}, {"isDone", task.isfinish}};
        };
        tasks_ = sheet_.list<NewerTaskVo>("tasks", words, {{"go", [this](const NewerTaskVo& task) { go(task); }}});
        // Only now, since update() writes to tasks_.
        if (newest) update(*newest);
        const bool isToldByItself = newest && UserInfoModel::isLearning();  // as long as there are lessons
        if (!isToldByItself) ask();
    }

private:
    static void ask() { server().fetch(NET_COMM_TASK_INFO, {TaskCommand::NEWER}); }

    void go(const NewerTaskVo& task) {
        // A finished task only asks for its reward; the dialog stays open.
        if (task.isfinish) {
            server().ask(NET_COMM_TASK_ENCOURAGE, {TaskCommand::NEWER, task.taskid});
            return;
        }
        const int lesson = task.firstLesson();
        // No lesson left, so there is nowhere to lead and the dialog stays.
        if (!lesson) return;
        // Closed before the scene changes. The lesson was read beforehand, so the task isn't
        // needed any more.
        onClose();
        leadTo(Ini_Rules::ruleNewerDict().at(lesson));
    }

    std::shared_ptr<kit::ListOf<NewerTaskVo>> tasks_;
};

// Keeps the menu's number of them right, whether the dialog is open or not.
class NewerTaskMediator : public Mediator {
public:
    NewerTaskMediator() : Mediator("NEWER_TASK_MEDIATOR") {
        on(notify::UPDATE_DIALOG, [](const Notification& news) {
            // Lists for other dialogs come under the same notification, and an update without
            // "arr" must not replace the kept one.
            if (news.type != NewerTask::ID || !news.body.has("arr")) return;
            newest = news.body;
            const std::vector<NewerTaskVo> tasks = NewerTaskVo::listed(news.body["arr"]);
            const bool isFinished = std::ranges::any_of(tasks, &NewerTaskVo::isfinish);
            sendNotification("OPERATOR_UPDATA_NEWER",
                             {{"isfinish", isFinished}, {"len", static_cast<int>(tasks.size())}});
        });
        // After either of these the kept list may be out of date or another player's, so the next
        // dialog has to ask.
        for (const std::string_view end : {notify::CAME_BACK, notify::FORGET_PLAYER})
            on(end, [](const Notification&) { newest.reset(); });
    }
};

void enterNewerTasks(Registry& game) {
    game.dialog<NewerTask>({.menu = MenuType::NEWER});
    game.mediator<NewerTaskMediator>();
}

}  // namespace game
