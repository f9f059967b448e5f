/*
 * Builds the dialog of a plain building: background, title, room picture and upgrade part, with a
 * title that tells name and level. The title starts empty and gets its words in
 * UpBulidGoldLabel().
 */
#include "game/city/PlainBuilding.h"

#include "game/assets/UIAssets.h"
#include "game/assets/UIFactory.h"
#include "game/city/CityInside.h"
#include "game/rules/Language.h"

namespace game {
namespace {

// The tutorial calls two buildings by names that do not stand over their doors.
std::string titleOf(int type) {
    constexpr int STABLE = 2, PET_SHRINE = 6;
    if (type == STABLE) return Language::msg("building_name_patronSaint");
    if (type == PET_SHRINE) return Language::msg("building_name_patronSaint2");
    return CityInside::nameOf(type);
}

}  // namespace

void PlainBuilding::construct() {
    const auto ground = UIFactory::image(this, {.source = UIAssets::getTexture("panelBg")});
    ground->setWidth(defaultWidth), ground->setHeight(defaultHeight);
    // Made before the parts below, because UpBulidGoldLabel() uses the label without asking
    // whether it exists.
    title_ = UIFactory::label(this, {.y = 20, .width = defaultWidth, .theme = LABEL_NAME_SUPER_BIG_CENTER});
    const auto room = UIFactory::sprite(this);
    addUpgrade({40, 540});
    fit();
    setTypeAndShow(*room, {});
}

void PlainBuilding::UpBulidGoldLabel() {
    // A building of type 2 at level 3 reads as the patronSaint text, two blanks and "3级".
    title_->setText(titleOf(building().type) + "  " + std::to_string(building().lv()) + "级");
    BaseBuildingDialog::UpBulidGoldLabel();
}

}  // namespace game
