#pragma once

#include <array>
#include <functional>

#include "game/core/AppFacade.h"
#include "game/view/BaseUI.h"

namespace game {

// The root of everything that is drawn: eight layers, from the back to the front.
class Game : public BaseUI {
public:
    enum Layer { SCENE, CHAT, OPERATOR, BATTLE, DIALOG, LOGIN, MESSAGE, MASK, LAYERS };

    Game();  // its layers are plain ones until others take their places

    const std::shared_ptr<BaseUI>& layer(Layer which) const { return layers_[which]; }
    void setLayer(Layer which, std::shared_ptr<BaseUI> layer);
    void clipToScene();  // nothing shows above and below the scene on a tall screen

protected:
    void construct() override {}

private:
    std::array<std::shared_ptr<BaseUI>, LAYERS> layers_;
};

// A layer with nothing of its own: others put things into it.
class PlainLayer : public BaseUI {
protected:
    void construct() override {}
};

// Changes between the login and the game.
class GameMediator : public Mediator {
public:
    static constexpr std::string_view NAME = "GAME_MEDIATOR";
    static constexpr std::string_view ENTER_GAME = "ENTER_GAME", SHOW_LOGIN_LAYER = "SHOW_LOGIN_LAYER";

    explicit GameMediator(std::shared_ptr<Game> game);
    void onReset(std::function<void()> forget) { forgets_.push_back(std::move(forget)); }

private:
    void enterGame();
    void showLogin();

    std::shared_ptr<Game> game_;
    kit::Scope entering_;                         // until the first pictures are there
    std::vector<std::function<void()>> forgets_;  // what the features have to forget before another account plays
};

}  // namespace game
