#include "game/net/ConnectionQuestion.h"

#include <memory>
#include <utility>

#include "game/core/Notifications.h"

namespace game {
namespace {

constexpr std::string_view SILENCE = "silence";

std::weak_ptr<const void> standing;  // its answers hold it
bool isTold = false;

void put(GlobalAlert::Question question) {
    if (ConnectionQuestion::stands()) return;
    const std::shared_ptr<const void> held = std::make_shared<const char>();
    standing = held;
    isTold = question.about != SILENCE;
    for (GlobalAlert::Handler* answer : {&question.okHandler, &question.cancelHandler})
        if (*answer)
            *answer = [held, then = std::move(*answer)] {
                standing.reset();  // `then` may ask the next one
                then();
            };
    GlobalAlert::ask(std::move(question));
}

}  // namespace

void ConnectionQuestion::ask(GlobalAlert::Question question) {
    question.about = SILENCE;
    put(std::move(question));
}

void ConnectionQuestion::withdraw() {
    if (stands()) GlobalAlert::takeBack(SILENCE);
}

void ConnectionQuestion::tell(std::string_view message) {
    put({.message = std::string(message),
         .okHandler = [] { sendNotification(notify::GAME_COMMAND, {}, notify::RESET_GAME); }});
}

bool ConnectionQuestion::stands() {
    return !standing.expired();
}

bool ConnectionQuestion::isLastWord() {
    return stands() && isTold;
}

}  // namespace game
