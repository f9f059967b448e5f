#include "features/tasks/NewerTask.h"

#include <algorithm>
#include <optional>

#include "game/core/Global.h"
#include "game/core/MenuType.h"
#include "game/core/Notifications.h"
#include "game/model/BuildBuff.h"
#include "game/model/UserInfoModel.h"
#include "game/net/Comm.h"
#include "game/rules/Ini_Rules.h"
#include "game/session/TaskCommand.h"
#include "kit/base/Utf8.h"

namespace game {
namespace {

using Building = CityBuilding;

constexpr int FIRST = 501, STAGE_OF_FIRST = 10007;

// Where a lesson is learnt: in the menu, and in one of the city's buildings.
constexpr struct Link {
    int task, lesson;
    std::string_view menu = MenuType::CITY;
    int building = 0;
    std::string_view target = {};
} LINKS[] = {
    {501, 18, MenuType::CITY, Building::SKILL_HALL, "cityInside_SkillsHall"},
    {501, 19, MenuType::CITY, Building::SKILL_HALL, "cityInside_SkillsHall"},
    {501, 20, MenuType::COMMAND},
    {501, 21, MenuType::COMMAND},
    {502, 22, MenuType::COUNTRY_WAR},
    {503, 23, MenuType::CITY, Building::BLACKSMITH, "cityInside_BlacksmithShoop"},
    {504, 24, MenuType::CITY, Building::PET_SHRINE, "cityInside_patronSaint"},
    {504, 25, MenuType::CITY, Building::PET_SHRINE, "cityInside_patronSaint"},
    {504, 26, MenuType::COMMAND},
    {504, 27, MenuType::COMMAND},
    {506, 29, MenuType::CITY, Building::FURNACE, "cityInside_IntensifyFurnace"},
    {507, 30, MenuType::COMMAND},
    {508, 31, MenuType::CITY, Building::GOVERNMENT, "cityInside_government"},
    {508, 32, MenuType::CITY, Building::DRAGON_TOWER, "cityInside_Dragontower"},
    {508, 33, MenuType::CITY, Building::WISDOM_SPRINGS, "cityInside_wisdomSprings"},
    {508, 34, MenuType::CITY, Building::NUWA_STATUES, "cityInside_Nuwa"},
    {508, 35, MenuType::CITY, Building::MEDICAL_CENTER, "cityInside_Medical"},
    {509, 36, MenuType::COMMAND},
    {510, 37, MenuType::CITY, Building::STABLE, "cityInside_Barracks"},
    {510, 38, MenuType::CITY, Building::STABLE, "cityInside_Barracks"},
    {510, 39, MenuType::COMMAND},
    {510, 40, MenuType::COMMAND},
    {511, 41, MenuType::ATHLETICS},
    {512, 42, MenuType::COMMAND},
    {513, 43, MenuType::CITY, Building::GEM_SHOP, "cityInside_Stone"},
    {513, 44, MenuType::COMMAND},
};
constexpr int WITHOUT_LESSON = 505;

std::optional<Value> newest;  // list of the server, as long as the line has held

void lead(const Link& link) {
    const std::string& scene = Global::CURRENT_SCENE;
    if (link.building && scene == MenuType::COMPETE) return;
    if (link.menu == MenuType::COMMAND && scene == MenuType::COMMAND) return;
    sendNotification(notify::MENU_COMMAND, link.menu);
    NewerArrModel::reportMenu(link.menu);
    if (!link.building) return;
    sendNotification("CITYINSIDE_COMMAND", {{"nType", link.building}});
    if (!UserInfoModel::bTownTaskInti) sendNotification(BTN_CLICK, link.target);
}

}  // namespace

int NewerTaskVo::firstLesson() const {
    const auto found = std::find_if(std::begin(LINKS), std::end(LINKS), [this](const Link& link) {
        return link.task == taskid && !NewerArrModel::isLearnt(link.lesson);
    });
    return found == std::end(LINKS) ? 0 : found->lesson;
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
    std::stable_sort(all.begin(), all.end(),
                     [](const NewerTaskVo& one, const NewerTaskVo& other) { return one.isfinish > other.isfinish; });
    return all;
}

void NewerTask::construct() {
    lay();
    const Sheet::Words<NewerTaskVo> words = [](const NewerTaskVo& task) {
        return Value{
            {"aim", task.aim()},
            {"isDone", task.isfinish},
            {"state", task.isfinish ? "<font color='#00ff00'>(完成)</font>" : "<font color='#ffff00'>(前往)</font>"}};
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
    lead(*std::find_if(std::begin(LINKS), std::end(LINKS),
                       [lesson](const Link& link) { return link.lesson == lesson; }));
}

NewerTaskMediator::NewerTaskMediator() : Mediator("NEWER_TASK_MEDIATOR") {
    on(notify::UPDATE_DIALOG, [](const Notification& news) {
        if (news.type != NewerTask::ID || !news.body.has("arr")) return;
        newest = news.body;
        const std::vector<NewerTaskVo> tasks = NewerTask::listed(news.body["arr"]);
        const bool isFinished = std::any_of(tasks.begin(), tasks.end(), [](const auto& task) { return task.isfinish; });
        sendNotification("OPERATOR_UPDATA_NEWER", {{"isfinish", isFinished}, {"len", static_cast<int>(tasks.size())}});
    });
    for (const std::string_view end : {notify::CAME_BACK, notify::FORGET_PLAYER})
        on(end, [](const Notification&) { newest.reset(); });
}

}  // namespace game
