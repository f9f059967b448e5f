#pragma once

#include <map>
#include <set>

#include "features/tutorial/NewerInstance.h"
#include "game/core/AppFacade.h"

namespace game {

// Decides which lessons are due, gives them, and has the server remember those that are done.
class Newer {
public:
    void start();      // from what the server remembers
    void trigCheck();  // when the player has come further
    void onClose();    // somebody else will play

    void onMenuClick(std::string_view type) { tellAll(&NewerInstance::onMenuClick, type); }
    void onBuildClick(std::string_view name, bool isPast) { tellAll(&NewerInstance::onBtnClick, name, isPast); }
    void onCommReceived(const Value& reply) { tellAll(&NewerInstance::onCommReceived, reply); }
    void onTooDear();

private:
    void tellAll(auto hear, const auto&... news) {
        const auto running = tipsDic_;  // what one of them does may end it, or begin another
        for (const auto& [id, runner] : running) ((*runner).*hear)(news...);
    }
    void activeTrig(const Lesson& lesson);
    std::shared_ptr<NewerInstance> chooseLeader();  // one hand at a time: the newest lesson's
    void open(const Lesson& lesson);                // or what is left of it
    void onTrigSave(const Lesson& lesson);
    bool isDone(int id) const;
    bool isDue(int id) const;  // it waits for nothing but its stage

    std::string done_;       // a digit for each
    std::set<int> waiting_;  // for a stage, or for others
    std::map<int, std::shared_ptr<NewerInstance>> tipsDic_;
    int menusAndcityLv_ = 0;  // the last stage that was looked at
    kit::Scope scope_;
};

class NewerMediator : public Mediator {
public:
    static constexpr std::string_view NAME = "NEWER_MEDIATOR";

    NewerMediator();

private:
    Newer newer_;
};

}  // namespace game
