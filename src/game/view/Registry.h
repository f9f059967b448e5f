#pragma once

#include "game/view/DialogLayer.h"
#include "game/view/Game.h"
#include "game/view/MenuCommand.h"
#include "game/view/SceneLayer.h"

namespace game {

// Takes what the features bring into the game. Each has one function in its folder that enters it, and app/ calls them
// all:
//
//     void enterBag(Registry& game) {
//         game.command<PropCommand>(PropCommand::PROP_COMMAND);
//         game.dialog<Prop>({.menu = MenuType::PROP});
//         game.onReset(BagPages::clear);
//     }
class Registry {
public:
    explicit Registry(std::shared_ptr<Game> game);

    template <class SomeCommand>
    void command(std::string_view name) {
        AppFacade::getInstance().registerCommand<SomeCommand>(name);
    }
    template <class SomeMediator, class... Arguments>
    void mediator(Arguments&&... arguments) {
        AppFacade::getInstance().registerMediator(
            std::make_shared<SomeMediator>(std::forward<Arguments>(arguments)...));
    }

    template <class SomeDialog>
    void dialog(const DialogRow& row = {}) {
        dialog(
            SomeDialog::ID, [] { return std::make_shared<SomeDialog>(); }, row);
    }
    void dialog(std::string_view id, DialogLayer::Make make, const DialogRow& row = {});

    template <class SomeScene>
    void scene(SceneRow row) {
        row.make = [] { return std::make_shared<SomeScene>(); };
        scene(std::move(row));
    }
    void scene(SceneRow row);

    // Where a key does more than to open one dialog or scene.
    void menu(std::string_view key, MenuCommand::Open open) { MenuCommand::enter(key, std::move(open)); }
    void layer(Game::Layer which, std::shared_ptr<BaseUI> view) { game_->setLayer(which, std::move(view)); }
    // Another account will play; all dialogs are closed by then.
    void onReset(std::function<void()> forget) {
        AppFacade::getInstance().retrieveMediator<GameMediator>()->onReset(std::move(forget));
    }

private:
    std::shared_ptr<Game> game_;
    std::shared_ptr<SceneLayer> scenes_;
    std::shared_ptr<DialogLayer> dialogs_;
};

}  // namespace game
