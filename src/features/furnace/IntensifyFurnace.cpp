#include "features/furnace/IntensifyFurnace.h"

#include "game/core/Notifications.h"
#include "game/crafting/MergeShelf.h"
#include "game/rules/Language.h"
#include "game/widgets/TipTitleBar.h"

namespace game {
namespace {

constexpr std::string_view ENTER = "IntensifyInfo_init", UPGRADE = "IntensifyUpBtn", PIECE = "IntensifyInfo_show";

}  // namespace

IntensifyFurnace::~IntensifyFurnace() = default;

IntensifyFurnace::IntensifyFurnace()
    : BaseBuildingDialog(ID,
                         {AssetsConstant::BLACKSMITH_SHOP, AssetsConstant::INTENSIFY_FURNACE, AssetsConstant::GOOD}) {
    tips_.isThere = [this](std::string_view target) { return isIn_ || target != PIECE; };
    tips_.isPast = [this](std::string_view target) { return isIn_ && target == ENTER; };
}

void IntensifyFurnace::construct() {
    const auto container = addRoom(picture("bg"));
    const auto page = container->add<kit::Sprite>();
    shelf_ = std::make_unique<MergeShelf>(*page, EQUIPMENT_MERGING, "workshops/furnace", [this] { onClose(); });
    shelf_->onOpen = [this] { tips_.report(PIECE); };
    TipTitleBar::addChileTitleBarAndAutoUpLv(picture("intensify_title"), *container, building().type);
    addUpgrade();
    const auto enter = [this] {
        isIn_ = true;
        tips_.report(ENTER);
        tweenEff([this] { tips_.showPending(); });
    };
    setTypeAndShow(*container, {page}, {{.butType = Language::msg("enhance_player_equip"), .butCallBack = enter}});
}

void IntensifyFurnace::update(const Value& news) {
    BaseBuildingDialog::update(news);
    shelf_->refresh();
}

void IntensifyFurnace::onUpBuilding() {
    tips_.report(UPGRADE);
    BaseBuildingDialog::onUpBuilding();
}

void IntensifyFurnace::onClose() {
    tips_.report(UPGRADE);
    BaseBuildingDialog::onClose();
}

IntensifyFurnaceCommand::IntensifyFurnaceCommand() {
    on(INTENSIFYFURNACE_EQUIP_ARTIFICE, [](const Value& answer) { EQUIPMENT_MERGING.hear(answer); });
}

}  // namespace game
