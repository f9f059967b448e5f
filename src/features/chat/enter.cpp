#include "features/chat/Chat.h"
#include "features/chat/MainChat.h"
#include "game/view/Registry.h"

namespace game {

void enterChat(Registry& game) {
    const auto chat = std::make_shared<Chat>();
    game.layer(Game::CHAT, chat);
    game.mediator<ChatMediator>(chat);
    game.dialog<MainChat>({.isKept = true});
    game.dialog<PrivateTalkPanel>();
}

}  // namespace game
