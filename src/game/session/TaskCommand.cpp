#include "game/session/TaskCommand.h"

#include <utility>

#include "game/core/CClog.h"
#include "game/core/Global.h"
#include "game/core/Notifications.h"
#include "game/model/CountryWarPointModel.h"
#include "game/model/Gains.h"
#include "game/model/UserInfoModel.h"
#include "game/net/Comm.h"
#include "game/rules/Ini_Rules.h"
#include "game/session/Say.h"
#include "game/view/Dialog.h"

namespace game {
namespace {

using enum TaskCommand::Kind;

struct Task {
    int kind = 0, id = 0;
    bool operator==(const Task&) const = default;
};
Task done;  // he reads of it when he closes a screen

void list(int kind) {
    server().fetch(NET_COMM_TASK_INFO, {kind});
}

void tell(const Task& task) {
    const std::string name = TaskCommand::nameOf(task.kind, task.id);
    if (!name.empty()) say("task_complete_msg", name);
}

void takeReward(const Value& reply) {
    const int silver = reply["gold"].integer(), id = reply["propid"].integer(), type = reply["ptype"].integer();
    UserInfoModel::gold += silver;
    if (!type) return say("task_encourage_5", silver);
    const Gain gain{
        .what = id ? Gain::EQUIPMENT : Gain::ITEM, .type = type, .count = id ? 1 : reply["pnum"].integer(), .id = id};
    grant(gain);
    const Rule_equip* piece = id ? Ini_Rules::ruleEquipmentDict().find(type) : nullptr;
    say("task_encourage", silver, piece ? piece->strDesc : nameOf(gain), gain.count);
}

void hearList(const Value& reply) {
    const int kind = reply["task_type"].integer();
    const Value news = {{"type", kind}, {"arr", reply["arr"]}};
    sendNotification(notify::UPDATE_DIALOG, news, kind == NEWER ? "NewerTask" : "Task");
    if (kind == GOVERNOR && UserInfoModel::inCountryWarMap) CountryWarPointModel::saveTask_arr = reply["arr"];
}

void hearReward(const Value& reply) {
    if (reply["result"].integer() != 1) return;
    takeReward(reply);
    const Task task{reply["task_type"].integer(), reply["taskid"].integer()};
    if (task == done) done = {};
    if (task.kind == NEWER) return list(NEWER);
    if (UserInfoModel::inCountryWarMap) return;
    closeDialog("TaskInfoDialog");
    openDialog("Task");
    list(task.kind);
}

void hearDone(const Value& news) {
    const Task task{news["task_type"].integer(), news["taskid"].integer()};
    CClog("task", "TaskCommand", "任务完成通知type={0},id={1}", task.kind, task.id);
    server().sendCommand(NET_COMM_TASK_FINISHINFO);
    if (task.kind == NEWER) {
        if (UserInfoModel::isLearning()) list(NEWER);
    } else if (task.kind == DAILY || task.kind == BATTLE) {
        done = task;
    } else if (!Global::in_turnBased && !Global::in_halvex) {
        tell(task);
    }
}

}  // namespace

std::string TaskCommand::nameOf(int kind, int taskid) {
    return kind == DAILY      ? Ini_Rules::ruleNormalTaskDict().nameOf(taskid)
           : kind == BATTLE   ? Ini_Rules::ruleNpcTaskDict().nameOf(taskid)
           : kind == GOVERNOR ? Ini_Rules::ruleDefendTaskDict().nameOf(taskid)
           : kind == ARENA    ? Ini_Rules::ruleRaceTaskDict().nameOf(taskid)
                              : "";
}

void TaskCommand::forget() {
    done = {};
}

TaskCommand::TaskCommand() {
    on(NET_COMM_TASK_INFO, hearList);
    on(NET_COMM_TASK_ENCOURAGE, hearReward);
    on(NET_COMM_TASK_NOTIFY, hearDone);
    on(TASK_HALVEX_RESULT, [](const Value&) { tell(std::exchange(done, {})); });
}

}  // namespace game
