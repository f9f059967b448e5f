#pragma once

#include <functional>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "kit/base/Scope.h"
#include "kit/base/Value.h"

namespace game {

using kit::Value;

struct Notification {
    std::string name;
    Value body = {};
    std::string type = {};
};

// Answers the notifications of one name. Made anew for each, so it remembers nothing; what lasts is in the models.
//
//     WineBarCommand::WineBarCommand() {
//         on(NET_COMM_GENERAL_RECRUIT, &WineBarCommand::onNET_COMM_GENERAL_RECRUIT);
//         on("recruit", [](const Value& offer) { … });
//     }
class Command {
public:
    virtual ~Command() = default;
    virtual void execute(const Notification& notification);  // runs the handler of the notification's type

protected:
    using Handler = std::function<void(const Value& body)>;
    void on(std::string_view type, Handler handler) { handlers_.emplace_back(type, std::move(handler)); }
    void on(int messageId, Handler handler) { on(std::to_string(messageId), std::move(handler)); }

    template <class Own, class Key>
    void on(Key type, void (Own::*handler)(const Value&)) {
        on(type, Handler([this, handler](const Value& body) { (static_cast<Own*>(this)->*handler)(body); }));
    }

private:
    std::vector<std::pair<std::string, Handler>> handlers_;
};

// Stands for a view that other parts may talk to.
class Mediator {
public:
    using Handler = std::function<void(const Notification& notification)>;

    explicit Mediator(std::string_view name) : name_(name) {}
    virtual ~Mediator() = default;

    const std::string& name() const { return name_; }

protected:
    // In the constructor: what it wants to hear.
    void on(std::string_view notification, Handler handler) {
        interests_.emplace_back(notification, std::move(handler));
    }

private:
    friend class AppFacade;
    std::string name_;
    std::vector<std::pair<std::string, Handler>> interests_;
};

// Carries notifications between the parts of the game. They arrive at once, before the sender goes on, in the order in
// which their hearers registered.
class AppFacade {
public:
    static AppFacade& getInstance();
    AppFacade() = default;
    AppFacade(const AppFacade&) = delete;

    void sendNotification(std::string_view name, Value body = {}, std::string_view type = {});

    using MakeCommand = std::function<std::unique_ptr<Command>()>;
    void registerCommand(std::string_view name, MakeCommand make);  // replaces the one of that name
    template <class SomeCommand>
    void registerCommand(std::string_view name) {
        registerCommand(name, [] { return std::make_unique<SomeCommand>(); });
    }

    void registerMediator(std::shared_ptr<Mediator> mediator);  // the first one of a name stays
    std::shared_ptr<Mediator> retrieveMediator(std::string_view name) const;
    template <class SomeMediator>
    std::shared_ptr<SomeMediator> retrieveMediator() const {
        return std::dynamic_pointer_cast<SomeMediator>(retrieveMediator(SomeMediator::NAME));
    }
    void removeMediator(std::string_view name);

    // Hears a notification for as long as the owner lives.
    void hear(std::string_view notification, kit::Life owner, Mediator::Handler handler);

    void clear();  // for tests: everybody leaves

private:
    // One hearer of one name: the handler of a mediator or of another owner, or the place of the command.
    struct Observer {
        std::shared_ptr<Mediator> mediator = {};
        Mediator::Handler handler = {};  // empty: the command
        kit::Life owner = {};
    };
    bool isGone(const Observer& observer) const;
    void run(const Observer& observer, const Notification& notification);

    std::map<std::string, std::vector<Observer>, std::less<>> observers_;
    std::map<std::string, MakeCommand, std::less<>> commands_;
    std::map<std::string, std::shared_ptr<Mediator>, std::less<>> mediators_;
};

// The shortest way to say something to the game.
inline void sendNotification(std::string_view name, Value body = {}, std::string_view type = {}) {
    AppFacade::getInstance().sendNotification(name, std::move(body), type);
}

}  // namespace game
