/*
 * Delivers notifications by name to commands, mediators and handlers bound to an owner's life. All
 * three stand in one list of observers per name, so the order of registration is the order of
 * delivery. Sending walks a copy of that list and asks before each handler whether its hearer is
 * still there. A command has only a place in the list and is made when its turn comes.
 */
#include "game/core/AppFacade.h"

namespace game {

void Command::execute(const Notification& notification) {
    // Only the first handler of a type runs; a type without a handler passes silently.
    for (const auto& [type, handler] : handlers_)
        if (type == notification.type) return handler(notification.body);
}

AppFacade& AppFacade::getInstance() {
    static AppFacade facade;
    return facade;
}

void AppFacade::sendNotification(std::string_view name, Value body, std::string_view type) {
    const auto found = observers_.find(name);
    if (found == observers_.end()) return;
    const Notification notification{std::string(name), std::move(body), std::string(type)};
    const std::vector<Observer> observers = found->second;  // a handler may register or remove others
    for (const Observer& observer : observers) run(observer, notification);
}

void AppFacade::run(const Observer& observer, const Notification& notification) {
    // The command lives only to the end of this statement, so its handlers must not leave
    // callbacks behind that use it.
    if (!observer.handler) return commands_[notification.name]()->execute(notification);
    // The copied list may still name a hearer whom an earlier handler has removed in the same
    // round.
    if (!isGone(observer)) observer.handler(notification);
}

bool AppFacade::isGone(const Observer& observer) const {
    // Compares the mediator itself and not just the name, since a new one may have taken the name
    // meanwhile.
    if (observer.mediator) return retrieveMediator(observer.mediator->name()) != observer.mediator;
    return observer.handler && observer.owner.expired();
}

void AppFacade::registerCommand(std::string_view name, MakeCommand make) {
    const bool isNew = commands_.insert_or_assign(std::string(name), std::move(make)).second;
    // A replaced command keeps its old place; a second one would run it twice for each
    // notification.
    if (isNew) observers_[std::string(name)].push_back({});
}

void AppFacade::registerMediator(std::shared_ptr<Mediator> mediator) {
    if (!mediators_.emplace(mediator->name(), mediator).second) return;
    for (const auto& [notification, handler] : mediator->interests_)
        observers_[notification].push_back({mediator, handler});
}

std::shared_ptr<Mediator> AppFacade::retrieveMediator(std::string_view name) const {
    const auto found = mediators_.find(name);
    return found == mediators_.end() ? nullptr : found->second;
}

void AppFacade::removeMediator(std::string_view name) {
    const auto found = mediators_.find(name);
    if (found == mediators_.end()) return;
    const std::shared_ptr<Mediator> mediator = found->second;
    mediators_.erase(found);
    for (auto& [notification, observers] : observers_)
        std::erase_if(observers, [&](const Observer& observer) { return observer.mediator == mediator; });
}

void AppFacade::hear(std::string_view notification, kit::Life owner, Mediator::Handler handler) {
    std::vector<Observer>& observers = observers_[std::string(notification)];
    // Hearers whose owner has died are swept out here, when somebody new asks for the same name;
    // until then run() passes over them.
    std::erase_if(observers, [this](const Observer& observer) { return isGone(observer); });
    observers.push_back({.handler = std::move(handler), .owner = std::move(owner)});
}

void AppFacade::clear() {
    observers_.clear();
    commands_.clear();
    mediators_.clear();
}

}  // namespace game
