#include "game/core/MenuType.h"
#include "game/core/ServerClock.h"
#include "game/rules/TimeLength.h"
#include "game/session/NoneOf.h"
#include "game/sheets/SheetDialog.h"
#include "game/view/Registry.h"

namespace game {

// What the game's makers tell: events with their time left. The server sends them whenever the page opens.
class Notice : public SheetDialog {
public:
    static constexpr std::string_view ID = "Notice";

    Notice() : SheetDialog(ID, "people/notices") {}

    void update(const Value&) override { server().fetch(NET_COMM_ACTIVE_INFO); }

    void show(const Value::List& notices) {
        notices_->renewItems(notices,
                             [](const Value& one, const Value& other) { return one["titile"] == other["titile"]; });
        sheet_.fill({{"none", noneOf(notices, NET_COMM_ACTIVE_INFO, "notice_none")}});
        if (const Value* read = notices_->selectedItem())
            open(*read);
        else
            notices_->select(0);
    }

protected:
    void construct() override {
        lay();
        notices_ = sheet_.list<Value>("notices", [](const Value& notice) {
            return Value{{"title", notice["titile"].text()}, {"ink", "text"}};
        });
        notices_->onChoose([this](const Value& notice) { open(notice); });
        kit::Scheduler::current().every(scope(), 1000, [this] { showTime(); });
        update({});
    }

private:
    void open(const Value& notice) {
        sheet_.fill({{"title", notice["titile"].text()}, {"content", notice["content"].text()}});
        showTime();
    }

    void showTime() {
        const Value* read = notices_->selectedItem();
        if (!read) return;
        const double left = (*read)["end_time"].real() - ServerClock::now() / 1000;  // seconds
        sheet_.change({{"time", left > 0 ? Language::msg("notice_lbl_1", TimeLength::getLen(static_cast<int>(left)))
                                         : Language::msg("notice_lbl_2")},
                       {"isOn", left > 0}});
    }

    std::shared_ptr<kit::ListOf<Value>> notices_;
};

class NoticeCommand : public Command {
public:
    static constexpr std::string_view NOTICE_COMMAND = "NOTICE_COMMAND";

    NoticeCommand() {
        on(NET_COMM_ACTIVE_INFO, [](const Value& reply) {
            tellDialog<Notice>([notices = reply["arr"].items()](Notice& dialog) { dialog.show(notices); });
        });
    }
};

void enterNotice(Registry& game) {
    game.command<NoticeCommand>(NoticeCommand::NOTICE_COMMAND);
    game.dialog<Notice>({.menu = MenuType::NOTICE});
}

}  // namespace game
