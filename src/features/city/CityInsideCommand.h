#pragma once

#include "game/core/AppFacade.h"

namespace game {

// Opens the dialog of the building that the body names by `nType`.
class CityInsideCommand : public Command {
public:
    static constexpr std::string_view CITYINSIDE_COMMAND = "CITYINSIDE_COMMAND";

    void execute(const Notification& notification) override;
};

}  // namespace game
