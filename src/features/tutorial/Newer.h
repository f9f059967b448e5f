#pragma once

#include "game/core/AppFacade.h"

namespace game {

class Newer;

// What the tutorial hears of the game.
class NewerMediator : public Mediator {
public:
    static constexpr std::string_view NAME = "NEWER_MEDIATOR";

    NewerMediator();

private:
    std::shared_ptr<Newer> newer_;
};

}  // namespace game
