#include "features/notice/Notice.h"
#include "game/core/MenuType.h"
#include "game/view/Registry.h"

namespace game {

void enterNotice(Registry& game) {
    game.command<NoticeCommand>(NoticeCommand::NOTICE_COMMAND);
    game.dialog<Notice>({.menu = MenuType::NOTICE});
}

}  // namespace game
