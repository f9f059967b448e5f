#pragma once

#include <memory>

#include "game/assets/QARNTheme.h"
#include "kit/base/Scope.h"
#include "kit/controls/PlayerInput.h"
#include "kit/display/Display.h"

namespace game {

// One battle in a window, without a server, a login or another scene. Healing costs nothing in it, and it is silent.
class DirectBattle {
public:
    static std::shared_ptr<void> play(kit::Display& display) { return std::make_shared<DirectBattle>(display); }

    explicit DirectBattle(kit::Display& display);
    ~DirectBattle();

private:
    void begin();

    kit::Display& display_;
    kit::PlayerInput input_;
    std::unique_ptr<QARNTheme> theme_;
    kit::Scope scope_;
};

}  // namespace game
