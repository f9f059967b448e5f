#include "features/notice/Notice.h"

#include "game/core/ServerClock.h"
#include "game/rules/Language.h"
#include "game/rules/TimeLength.h"
#include "game/session/NoneOf.h"

namespace game {

void Notice::construct() {
    lay();
    notices_ = sheet_.list<Value>("notices", [](const Value& notice) {
        return Value{{"title", notice["titile"].text()}, {"ink", "text"}};
    });
    notices_->onChoose([this](const Value& notice) { read(notice); });
    server().fetch(NET_COMM_ACTIVE_INFO);
}

void Notice::show(const Value::List& notices) {
    notices_->setItems(notices);
    sheet_.fill({{"none", noneOf(notices, NET_COMM_ACTIVE_INFO, "notice_none")}});
    notices_->select(0);
}

std::string Notice::timeLeft(double seconds) {
    if (seconds <= 0) return Language::msg("notice_lbl_2");
    return Language::msg("notice_lbl_1", TimeLength::getLen(static_cast<int>(seconds)));
}

void Notice::read(const Value& notice) {
    const double left = notice["end_time"].real() - ServerClock::now() / 1000;
    sheet_.fill({{"title", notice["titile"].text()},
                 {"content", notice["content"].text()},
                 {"time", timeLeft(left)},
                 {"isOn", left > 0}});
}

NoticeCommand::NoticeCommand() {
    on(NET_COMM_ACTIVE_INFO, [](const Value& reply) {
        tellDialog<Notice>([notices = reply["arr"].items()](Notice& dialog) { dialog.show(notices); });
    });
}

}  // namespace game
