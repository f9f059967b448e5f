#include "features/city/PlainBuilding.h"

#include <algorithm>

#include "game/assets/UIFactory.h"
#include "game/widgets/TipTitleBar.h"

namespace game {
namespace {

using Assets = AssetsConstant;

constexpr PlainBuilding::Room ROOMS[] = {
    {"WineBarUI", Assets::WINEBAR, "winebar_title", "bg", Assets::WINEBAR},
    {"PatronSaint", Assets::PATRONSAINT, "horse_title", "Sacrifice_Bg", Assets::SACRIFICEBG},
    {"SkillHallUI", Assets::SKILL_HALL, "skillhall_title", "Sacrifice_Bg", Assets::SACRIFICEBG},
    {"GodPetPatronSaint", Assets::PATRONSAINT, "pet_title", "Sacrifice_Bg", Assets::SACRIFICEBG},
};

}  // namespace

std::shared_ptr<PlainBuilding> PlainBuilding::of(std::string_view dialog) {
    const auto room =
        std::find_if(std::begin(ROOMS), std::end(ROOMS), [&](const Room& one) { return one.dialog == dialog; });
    return room == std::end(ROOMS) ? nullptr : std::make_shared<PlainBuilding>(*room);
}

PlainBuilding::PlainBuilding(const Room& room)
    : BaseBuildingDialog(room.dialog, room.atlas == room.groundAtlas ? std::vector{room.atlas}
                                                                     : std::vector{room.groundAtlas, room.atlas}),
      room_(room) {}

void PlainBuilding::construct() {
    const auto container = addRoom(picture(room_.ground));
    TipTitleBar::addChileTitleBarAndAutoUpLv(picture(room_.title), *container, building().type);
    addUpgrade();
    setTypeAndShow(*container, {});
}

}  // namespace game
