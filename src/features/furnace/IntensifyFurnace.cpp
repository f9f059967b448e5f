#include "features/furnace/IntensifyFurnace.h"

#include "game/crafting/MergeShelf.h"
#include "game/widgets/TipTitleBar.h"

namespace game {
namespace {

constexpr std::string_view PIECE = "IntensifyInfo_show";  // to the tutorial

}  // namespace

IntensifyFurnace::~IntensifyFurnace() = default;

IntensifyFurnace::IntensifyFurnace()
    : Workshop(ID, {AssetsConstant::BLACKSMITH_SHOP, AssetsConstant::INTENSIFY_FURNACE, AssetsConstant::GOOD},
               {.label = "enhance_player_equip", .enterTip = "IntensifyInfo_init", .upgradeTip = "IntensifyUpBtn"}) {}

void IntensifyFurnace::construct() {
    const auto container = addRoom(picture("bg"));
    const auto page = container->add<kit::Sprite>();
    shelf_ = std::make_unique<MergeShelf>(*page, EQUIPMENT_MERGING, "workshops/furnace", [this] { onClose(); });
    shelf_->onOpen = [this] { tips_.report(PIECE); };
    TipTitleBar::addChileTitleBarAndAutoUpLv(picture("intensify_title"), *container, building().type);
    addUpgrade();
    welcome(*container, page);
}

IntensifyFurnaceCommand::IntensifyFurnaceCommand() {
    on(INTENSIFYFURNACE_EQUIP_ARTIFICE, [](const Value& answer) { EQUIPMENT_MERGING.hear(answer); });
}

}  // namespace game
