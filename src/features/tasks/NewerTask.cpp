#include "features/tasks/NewerTask.h"

#include <algorithm>
#include <optional>

#include "game/core/Global.h"
#include "game/core/MenuType.h"
#include "game/core/Notifications.h"
#include "game/model/UserInfoModel.h"
#include "game/net/Comm.h"
#include "game/rules/Ini_Rules.h"
#include "game/session/TaskCommand.h"
#include "kit/base/Utf8.h"

namespace game {
namespace {

constexpr int FIRST = 501, STAGE_OF_FIRST = 10007;
constexpr int WITHOUT_LESSON = 505;

std::optional<Value> newest;  // list of the server, as long as the line has held

int numberIn(const kit::Xml& lesson, const char* name) {
    return std::atoi(lesson.child(name).text().c_str());
}

void leadTo(const kit::Xml& lesson) {
    const std::string menu = lesson.child("menu").text(), &scene = Global::CURRENT_SCENE;
    const int building = numberIn(lesson, "building");
    if ((building && scene == MenuType::COMPETE) || (menu == MenuType::COMMAND && scene == menu)) return;
    chooseMenu(menu);
    if (building) enterBuilding(building);
}

}  // namespace

int NewerTaskVo::firstLesson() const {
    for (const auto& [id, lesson] : Ini_Rules::ruleNewerDict())
        if (numberIn(lesson, "task") == taskid && !NewerArrModel::isLearnt(id)) return id;
    return 0;
}

bool NewerTaskVo::isOpen(int passedStage) const {
    if (passedStage < STAGE_OF_FIRST + taskid - FIRST || UserInfoModel::bTownTaskInti) return false;
    return taskid == WITHOUT_LESSON || firstLesson() != 0;
}

std::string NewerTaskVo::aim() const {
    const Rule_newer_task* task = Ini_Rules::ruleNewerTaskDict().find(taskid);
    return task ? kit::replaced(kit::replaced(task->strAim, "【", "<font color='#00ff00'>【"), "】", "】</font>") : "";
}

std::vector<NewerTaskVo> NewerTask::listed(const Value& tasks) {
    std::vector<NewerTaskVo> all;
    for (const Value& one : tasks.items()) {
        const NewerTaskVo task{.taskid = one["taskid"].integer(), .isfinish = one["isfinish"].integer() == 1};
        if (task.isfinish || task.isOpen(UserInfoModel::passRoundNpcType)) all.push_back(task);
    }
    std::ranges::stable_sort(all, std::greater(), &NewerTaskVo::isfinish);
    return all;
}

void NewerTask::construct() {
    lay();
    const Sheet::Words<NewerTaskVo> words = [](const NewerTaskVo& task) {
        return Value{{"aim", task.aim()}, {"isDone", task.isfinish}};
    };
    tasks_ = sheet_.list<NewerTaskVo>("tasks", words, {{"go", [this](const NewerTaskVo& task) { go(task); }}});
    if (newest) update(*newest);
    const bool isToldByItself = newest && !UserInfoModel::bTownTaskInti;  // as long as there are lessons
    if (!isToldByItself) server().fetch(NET_COMM_TASK_INFO, {TaskCommand::NEWER});
}

void NewerTask::update(const Value& list) {
    if (!list.has("arr")) return;
    std::vector<NewerTaskVo> tasks = listed(list["arr"]);
    sheet_.change({{"isEmpty", tasks.empty()}});
    tasks_->setItems(std::move(tasks));
}

void NewerTask::go(const NewerTaskVo& task) {
    if (task.isfinish)
        return static_cast<void>(server().ask(NET_COMM_TASK_ENCOURAGE, {TaskCommand::NEWER, task.taskid}));
    const int lesson = task.firstLesson();
    if (!lesson) return;
    onClose();
    leadTo(Ini_Rules::ruleNewerDict().at(lesson));
}

NewerTaskMediator::NewerTaskMediator() : Mediator("NEWER_TASK_MEDIATOR") {
    on(notify::UPDATE_DIALOG, [](const Notification& news) {
        if (news.type != NewerTask::ID || !news.body.has("arr")) return;
        newest = news.body;
        const std::vector<NewerTaskVo> tasks = NewerTask::listed(news.body["arr"]);
        const bool isFinished = std::ranges::any_of(tasks, &NewerTaskVo::isfinish);
        sendNotification("OPERATOR_UPDATA_NEWER", {{"isfinish", isFinished}, {"len", static_cast<int>(tasks.size())}});
    });
    for (const std::string_view end : {notify::CAME_BACK, notify::FORGET_PLAYER})
        on(end, [](const Notification&) { newest.reset(); });
}

}  // namespace game
