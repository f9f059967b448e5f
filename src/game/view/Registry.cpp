#include "game/view/Registry.h"

#include "game/core/Notifications.h"
#include "game/view/GlobalNpcAlert.h"
#include "game/view/MaskMediator.h"
#include "game/view/MessageLayer.h"
#include "game/view/Questions.h"

namespace game {

Registry::Registry(std::shared_ptr<Game> game)
    : game_(std::move(game)), scenes_(std::make_shared<SceneLayer>()), dialogs_(std::make_shared<DialogLayer>()) {
    const auto messages = std::make_shared<MessageLayer>();
    layer(Game::SCENE, scenes_);
    layer(Game::DIALOG, dialogs_);
    layer(Game::MESSAGE, messages);
    mediator<GameMediator>(game_);
    mediator<SceneMediator>(scenes_);
    mediator<DialogMediator>(dialogs_);
    mediator<MessageMediator>(messages);
    mediator<Questions>(messages);
    mediator<SpeechMediator>();
    mediator<MaskMediator>(game_->layer(Game::MASK));
    command<MenuCommand>(notify::MENU_COMMAND);
    command<ScenesCommand>(notify::SCENES_COMMAND);
}

void Registry::dialog(std::string_view id, DialogLayer::Make make, const DialogRow& row) {
    dialogs_->enter(id, std::move(make), row);
    if (!row.menu.empty()) menu(row.menu, [id = std::string(id)](const Notification&) { openDialog(id); });
}

void Registry::scene(SceneRow row) {
    const auto enter = [](const Notification& choice) {
        sendNotification(notify::SCENES_COMMAND, choice.body, choice.type);
    };
    for (const std::string_view key : {row.key, row.otherKey})
        if (row.isOnMenu && !key.empty()) menu(key, enter);
    scenes_->enter(std::move(row));
}

}  // namespace game
