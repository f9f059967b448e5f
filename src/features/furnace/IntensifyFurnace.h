#pragma once

#include "game/core/AppFacade.h"
#include "game/crafting/Workshop.h"

namespace game {

class MergeShelf;

// The furnace, in which a piece of equipment takes in another of its kind and grows stronger.
class IntensifyFurnace : public Workshop {
public:
    static constexpr std::string_view ID = "IntensifyFurnace";

    IntensifyFurnace();
    ~IntensifyFurnace() override;

protected:
    void construct() override;

private:
    std::unique_ptr<MergeShelf> shelf_;
};

class IntensifyFurnaceCommand : public Command {
public:
    static constexpr std::string_view INTENSIFYFURNACE_COMMAND = "intensifyfurnace_command",
                                      INTENSIFYFURNACE_EQUIP_ARTIFICE = "intensifyfurnace_equip_artifice";

    IntensifyFurnaceCommand();
};

}  // namespace game
