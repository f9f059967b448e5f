#pragma once

#include <functional>

#include "game/view/BaseUI.h"

namespace game {

// The picture over everything while the first atlases load. It fades away when they are there.
class WelcomeScreen : public kit::Sprite {
public:
    WelcomeScreen();
    void show(std::function<void()> loaded, std::function<void()> callBack);

private:
    kit::Scope scope_;
};

}  // namespace game
