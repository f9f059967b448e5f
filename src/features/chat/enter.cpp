#include "features/chat/MainChat.h"
#include "game/view/Registry.h"

namespace game {

// Each screen is entered by its own file.
void enterChatBar(Registry& game);

void enterChat(Registry& game) {
    enterChatBar(game);
    game.dialog<MainChat>({.isKept = true});
    game.dialog<PrivateTalkPanel>();
}

}  // namespace game
