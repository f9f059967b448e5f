#include "game/core/Prompts.h"

#include <memory>
#include <utility>

namespace game {
namespace {

void toast(std::string_view text, std::string_view place, int stayTime) {
    sendNotification(GlobalMessage::MESSAGE_MESSAGE, Value::list({text, place, stayTime}));
}

}  // namespace

void GlobalMessage::showMsg(std::string_view text, int stayTime) {
    toast(text, "center", stayTime);
}
void GlobalMessage::showMsgOntop(std::string_view text) {
    toast(text, "top", 0);
}
void GlobalMessage::showMsgOnlow(std::string_view text) {
    toast(text, "low", 0);
}

void GlobalAlert::show(std::string_view message, std::string_view title, Handler ok, Handler cancel) {
    auto question = std::make_shared<Question>(Question{
        .message = std::string(message),
        .title = std::string(title.empty() ? "提示信息" : title),
        .ok = std::exchange(okLabel, {}),
        .cancel = std::exchange(cancelLabel, {}),
        .okHandler = std::move(ok),
        .cancelHandler = std::move(cancel),
    });
    if (question->ok.empty()) question->ok = "确定";
    if (question->cancel.empty()) question->cancel = "取消";
    sendNotification(ALERT_SHOW, Value::thing(question));
}

}  // namespace game
