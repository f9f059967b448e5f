#pragma once

#include "game/core/AppFacade.h"
#include "game/sheets/SheetDialog.h"

namespace game {

// What the game's makers tell: events with their time left. The server sends them whenever the page opens.
class Notice : public SheetDialog {
public:
    static constexpr std::string_view ID = "Notice";

    Notice() : SheetDialog(ID, "people/notices") {}

    void show(const Value::List& notices);
    static std::string timeLeft(double seconds);

protected:
    void construct() override;

private:
    void read(const Value& notice);

    std::shared_ptr<kit::ListOf<Value>> notices_;
};

class NoticeCommand : public Command {
public:
    static constexpr std::string_view NOTICE_COMMAND = "NOTICE_COMMAND";

    NoticeCommand();
};

}  // namespace game
