#include "game/core/Prompts.h"

#include <memory>
#include <utility>

namespace game {

void GlobalAlert::ask(Question question) {
    sendNotification(ALERT_SHOW, Value::thing(std::make_shared<Question>(std::move(question))));
}

void GlobalAlert::takeBack(std::string_view about) {
    sendNotification(ALERT_TAKE_BACK, about);
}

void GlobalAlert::show(std::string_view message, std::string_view title, Handler ok, Handler cancel) {
    Question question{.message = std::string(message), .okHandler = std::move(ok), .cancelHandler = std::move(cancel)};
    if (!title.empty()) question.title = title;
    if (!okLabel.empty()) question.ok = std::exchange(okLabel, {});
    if (!cancelLabel.empty()) question.cancel = std::exchange(cancelLabel, {});
    ask(std::move(question));
}

}  // namespace game
