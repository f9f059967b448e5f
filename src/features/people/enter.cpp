#include "features/people/Friends.h"
#include "features/people/FriendsCommand.h"
#include "features/people/Letter.h"
#include "game/core/MenuType.h"
#include "game/view/Registry.h"

namespace game {

void enterPeople(Registry& game) {
    game.command<FriendsCommand>(FriendsCommand::FRIENDS_COMMAND);
    game.command<LetterCommand>(LetterCommand::LETTER_COMMAND);
    game.dialog<Friends>({.menu = MenuType::FRIENDS});
    game.dialog<Letter>();
    game.menu(MenuType::MAILINFO, [](const Notification&) { Letter::openNews(); });
    game.onReset(LetterCommand::clear);
}

}  // namespace game
