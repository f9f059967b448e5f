#include "features/tutorial/Newer.h"

#include <algorithm>
#include <map>
#include <set>

#include "features/tutorial/NewerInstance.h"
#include "game/core/CClog.h"
#include "game/core/Global.h"
#include "game/model/UserInfoModel.h"
#include "game/net/Coding.h"
#include "game/net/Comm.h"
#include "game/rules/Language.h"
#include "game/view/Newer.h"
#include "game/view/Registry.h"
#include "kit/base/Scheduler.h"

namespace game {
namespace {

using Player = UserInfoModel;

constexpr int NEWER_TASKS = 5, FIRST_TASK_STAGE = 10007;
constexpr int SAVED = 1, FINISHED = 2;

// The buildings by name, in the order of Global::NewerArr.
constexpr std::string_view BUILDINGS[Global::BUILDINGS] = {
    "building_name_wineBar",       "building_name_barracks",       "building_name_university",
    "building_name_skills_hall",   "building_name_patronSaint",    "building_name_government",
    "building_name_dragon_tower",  "building_name_blacksmithShop", "building_name_nuwa_statues",
    "building_name_enhanced_hall", "building_name_wisdomSprings",  "building_name_medical_center",
    "building_name_Gem_shop"};

void askForTasks() {
    server().fetch(NET_COMM_TASK_INFO, {NEWER_TASKS});
}

void openCity(int level) {
    const int last = static_cast<int>(std::size(Global::NewerArr)) - 1;
    Value isOpen = Value::object();
    for (std::size_t i = 0; i < std::size(BUILDINGS); ++i)
        isOpen.set(Language::msg(BUILDINGS[i]), Global::NewerArr[std::clamp(level, 0, last)][i]);
    sendNotification("SCENE_CITY_VISIBEL", isOpen);
}

}  // namespace

// Decides which lessons are due, gives them, and has the server remember those that are done.
class Newer {
public:
    void start() {  // from what the server remembers
        constexpr std::size_t PLACES = 80;
        constexpr int FIRST_CHECK = 1500, LOOK = 500, TASKS = 1000;  // ms
        constexpr int FIRST_OF_TASKS = 18, LAST_OF_TASKS = 31;
        onClose();
        done_ = Player::newer_point == 0 ? "" : Player::newer_step;
        done_.resize(PLACES, '0');
        menusAndcityLv_ = 0;
        int level = 0;
        for (const auto& [id, lesson] : Lesson::all()) {
            if (isDone(id))
                level = std::max(level, lesson.trigLv);
            else if (id != 0)
                waiting_.insert(id);
        }
        Player::nNewerMenusCityLv = level;
        openCity(level);
        if (!isDone(0)) activeTrig(Lesson::all().at(0));
        const bool hasTasks =
            done_.substr(FIRST_OF_TASKS, LAST_OF_TASKS + 1 - FIRST_OF_TASKS).find('0') != std::string::npos;
        if (hasTasks && Player::passRoundNpcType >= FIRST_TASK_STAGE)
            kit::Scheduler::current().after(scope_, TASKS, askForTasks);
        kit::Scheduler::current().after(scope_, FIRST_CHECK, [this] { trigCheck(); });
        kit::Scheduler::current().every(scope_, LOOK, [this] {
            if (const auto leader = chooseLeader()) leader->lookAfterPlayer();
        });
    }

    void trigCheck() {  // when the player has come further
        const int stage = Player::passRoundNpcType;
        if (stage <= menusAndcityLv_) return;
        menusAndcityLv_ = stage;
        std::vector<const Lesson*> reached;
        for (const int id : waiting_)
            if (const Lesson& lesson = Lesson::all().at(id); lesson.trigLevel <= stage) reached.push_back(&lesson);
        std::ranges::stable_sort(reached, std::greater(), &Lesson::trigLevel);
        if (std::ranges::any_of(reached, [](const Lesson* lesson) { return lesson->trigLevel >= FIRST_TASK_STAGE; }))
            askForTasks();
        const auto follows = [&](const Lesson& lesson) {  // another that is due, too: it comes when that is done
            return std::ranges::any_of(reached, [&](const Lesson* other) {
                return other->trigNext == lesson.trigId && !isDone(other->trigId);
            });
        };
        for (const Lesson* lesson : reached)
            if (isDue(lesson->trigId) && !follows(*lesson)) open(*lesson);
    }

    void onClose() {  // somebody else will play
        scope_.end();
        tellAll(&NewerInstance::onClose);
        tipsDic_.clear();
        waiting_.clear();
    }

    void onMenuClick(std::string_view type) { tellAll(&NewerInstance::onMenuClick, type); }
    void onBuildClick(std::string_view name, bool isPast) { tellAll(&NewerInstance::onBtnClick, name, isPast); }
    void onCommReceived(const Value& reply) { tellAll(&NewerInstance::onCommReceived, reply); }

    void onTooDear(int silver) {
        if (const auto leader = chooseLeader()) leader->onTooDear(silver);
    }

private:
    void tellAll(auto hear, const auto&... news) {
        const auto running = tipsDic_;  // what one of them does may end it, or begin another
        for (const auto& [id, runner] : running) ((*runner).*hear)(news...);
    }

    void activeTrig(const Lesson& lesson) {
        if (lesson.trigLv > Player::nNewerMenusCityLv) openCity(Player::nNewerMenusCityLv = lesson.trigLv);
        const auto runner = std::make_shared<NewerInstance>(lesson, [this, &lesson] {
            // It runs just now, so it goes a moment later.
            kit::Scheduler::current().after(scope_, 0, [ending = tipsDic_[lesson.trigId]] {});
            tipsDic_.erase(lesson.trigId);
            onTrigSave(lesson);
        });
        tipsDic_[lesson.trigId] = runner;
        runner->start();
        chooseLeader();
    }

    std::shared_ptr<NewerInstance> chooseLeader() {  // one hand at a time: the newest lesson's
        const auto newest = std::ranges::max_element(
            tipsDic_, {}, [](const auto& running) { return Lesson::all().at(running.first).trigLevel; });
        if (newest == tipsDic_.end()) return nullptr;
        const auto leader = newest->second;
        for (const auto& [id, runner] : tipsDic_)
            if (runner != leader) runner->lead(false);
        leader->lead(true);
        return leader;
    }

    void open(const Lesson& lesson) {  // or what is left of it
        waiting_.erase(lesson.trigId);
        lesson.isPast() ? onTrigSave(lesson) : activeTrig(lesson);
    }

    void onTrigSave(const Lesson& lesson) {
        CClog(LogTag::SERVER, "Newer", "NewerId:{0},{1}", lesson.trigId, lesson.trigTitle);
        done_[static_cast<std::size_t>(lesson.trigId)] = '1';
        Player::newer_point = SAVED;
        Player::newer_step = done_;
        const std::string saved = done_;
        server().sendCommand(NET_COMM_SAVE_NEWER_POINT, SAVED, saved);
        if (isDue(lesson.trigNext)) open(Lesson::all().at(lesson.trigNext));
        if (!Player::isLearning() || !waiting_.empty() || !tipsDic_.empty()) return;
        server().sendCommand(NET_COMM_SAVE_NEWER_POINT, FINISHED, saved);
        Player::setLearning(false);
    }

    bool isDone(int id) const { return done_[static_cast<std::size_t>(id)] == '1'; }

    bool isDue(int id) const {  // it waits for nothing but its stage
        return waiting_.contains(id) &&
               std::ranges::all_of(Lesson::all().at(id).after, [this](int other) { return isDone(other); });
    }

    std::string done_;       // a digit for each
    std::set<int> waiting_;  // for a stage, or for others
    std::map<int, std::shared_ptr<NewerInstance>> tipsDic_;
    int menusAndcityLv_ = 0;  // the last stage that was looked at
    kit::Scope scope_;
};

NewerMediator::NewerMediator() : Mediator(NAME), newer_(std::make_shared<Newer>()) {
    Coding::instance().tutorialRuns = Player::isLearning;
    on("INIT_TIPS", [this](const Notification&) {
        if (Player::isLearning()) return;  // it runs, and the connection has come back
        Player::setLearning(true);
        newer_->start();
    });
    on("END_TIPS", [](const Notification&) {
        Player::setLearning(false);
        openCity(static_cast<int>(std::size(Global::NewerArr)));
    });
    on("CLOSE_TIPS", [this](const Notification&) {
        newer_->onClose();
        Player::setLearning(false);
        NewerArrModel::onCloseNewer();
        sendNotification("OPERATOR_HIDE_NEWER");
    });
    on("NEWER_CHECK", [this](const Notification&) { newer_->trigCheck(); });
    on(TOO_DEAR, [this](const Notification& n) { newer_->onTooDear(n.body.integer()); });
    on(LED_AWAY, [](const Notification&) { NewerInstance::isSent = true; });
    on(MENU_CLICK, [this](const Notification& n) { newer_->onMenuClick(n.body.text()); });
    on(BTN_CLICK, [this](const Notification& n) { newer_->onBuildClick(n.body.text(), n.type == IS_PAST); });
    on(Coding::NEWER_COMM, [this](const Notification& n) { newer_->onCommReceived(n.body); });
}

void enterTutorial(Registry& game) {
    game.mediator<NewerMediator>();
}

}  // namespace game
