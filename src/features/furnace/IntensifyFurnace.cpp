#include "game/crafting/MergeDialog.h"
#include "game/crafting/MergeShelf.h"
#include "game/crafting/Workshop.h"
#include "game/view/Registry.h"
#include "game/widgets/TipTitleBar.h"

namespace game {

// The furnace, in which a piece of equipment takes in another of its kind and grows stronger.
class IntensifyFurnace : public Workshop {
public:
    static constexpr std::string_view ID = "IntensifyFurnace";

    IntensifyFurnace()
        : Workshop(
              ID, {AssetsConstant::BLACKSMITH_SHOP, AssetsConstant::INTENSIFY_FURNACE, AssetsConstant::GOOD},
              {.label = "enhance_player_equip", .enterTip = "IntensifyInfo_init", .upgradeTip = "IntensifyUpBtn"}) {}

protected:
    void construct() override {
        const auto container = addRoom(picture("bg"));
        const auto page = container->add<kit::Sprite>();
        shelf_.emplace(*page, EQUIPMENT_MERGING, "workshops/furnace", [this] { onClose(); });
        shelf_->onOpen = [this] { tips_.report("IntensifyInfo_show"); };
        TipTitleBar::addChileTitleBarAndAutoUpLv(picture("intensify_title"), *container, building().type);
        addUpgrade();
        welcome(*container, page);
    }

private:
    std::optional<MergeShelf> shelf_;
};

class IntensifyFurnaceCommand : public Command {
public:
    static constexpr std::string_view INTENSIFYFURNACE_COMMAND = "intensifyfurnace_command",
                                      INTENSIFYFURNACE_EQUIP_ARTIFICE = "intensifyfurnace_equip_artifice";

    IntensifyFurnaceCommand() {
        on(INTENSIFYFURNACE_EQUIP_ARTIFICE, [](const Value& answer) { EQUIPMENT_MERGING.hear(answer); });
    }
};

void enterFurnace(Registry& game) {
    game.command<IntensifyFurnaceCommand>(IntensifyFurnaceCommand::INTENSIFYFURNACE_COMMAND);
    game.dialog<IntensifyFurnace>({.tellsTasks = true});
    game.dialog(EQUIPMENT_MERGING.dialog, [] { return std::make_shared<MergeDialog>(EQUIPMENT_MERGING); },
                {.tellsTasks = true});
}

}  // namespace game
