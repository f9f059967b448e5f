#include "features/city/BuildingIcon.h"

#include "features/city/CityInsideCommand.h"
#include "game/assets/QARNTheme.h"
#include "game/assets/UIFactory.h"
#include "game/core/AppFacade.h"
#include "game/model/BuildBuff.h"
#include "game/rules/Language.h"
#include "game/view/GlobalNpcAlert.h"
#include "kit/base/Utf8.h"

namespace game {
namespace {

// Feels fingers only where something is painted: buildings overlap with their empty corners.
class PaintedImage : public kit::Image {
public:
    using Image::Image;
    kit::DisplayObject* hit(kit::Point own) override {
        return texture() && texture()->drawn().contains(own) ? this : nullptr;
    }
};

}  // namespace

BuildingIcon::BuildingIcon(int type, kit::TexturePtr picture, kit::TexturePtr glow, kit::Point glowAt) : type_(type) {
    glow_ = add<kit::Image>(std::move(glow));
    glow_->x = glowAt.x, glow_->y = glowAt.y;
    glow_->visible = glow_->touchable = false;
    add<PaintedImage>(std::move(picture))->onTouch(life(), [this](const kit::Touch& touch) { touched(touch); });
}

void BuildingIcon::touched(const kit::Touch& touch) {
    using Phase = kit::TouchPhase;
    if (touch.phase == Phase::Began) glow_->visible = true;
    if (touch.phase != Phase::Ended && touch.phase != Phase::Cancelled) return;
    glow_->visible = false;
    if (touch.taps > 0) tapped();
}

void BuildingIcon::tapped() {
    if (!open_) return GlobalNpcAlert::show({.message = Language::msg("building_tips_lbl" + std::to_string(type_))});
    if (type_ == CityBuilding::STABLE) UserInfoModel::horseOrPet = 0;
    if (type_ == CityBuilding::PET_SHRINE) UserInfoModel::horseOrPet = 1;
    sendNotification(CityInsideCommand::CITYINSIDE_COMMAND, {{"nType", type_}});
    dispatch(BUILDINGCLICK, type_, true);
}

BuildingBar::BuildingBar(BuildingIcon& building, const std::string& name, const kit::TexturePtr& ground,
                         const kit::TexturePtr& writtenName) {
    onTouch(building.life(), [&building](const kit::Touch& touch) { building.touched(touch); });
    UIFactory::image(this, {.source = ground});
    if (writtenName) {
        UIFactory::image(this, {.source = writtenName, .x = 16});
        return;
    }
    std::string downwards;
    for (const char32_t character : kit::toUtf32(name)) downwards += kit::toUtf8(character) + "\n";
    UIFactory::label(this, {.text = downwards, .x = 11, .y = 12});
}

BuildingBadge::BuildingBadge(int type, const kit::TexturePtr& caption) : type_(type) {
    touchable = false;
    pivotX = BuildBuff::find(type)->isShrine() ? -15 : -50;
    UIFactory::image(this, {.source = caption});
    numbers_ = UIFactory::label(this, {.x = 37, .y = -1, .textFormat = textFormat(20, 0xFFE9A8)});
    numbers_->setOutline(kit::BLACK, 2);
    refresh();
}

void BuildingBadge::refresh() {
    const CityBuilding& building = *BuildBuff::find(type_);
    std::string numbers = std::to_string(building.lv());
    if (building.isShrine())
        numbers +=
            " " + Language::msg("building_gives_" + std::to_string(type_)) + "+" + std::to_string(*building.buff) + "%";
    numbers_->setText(numbers);
}

}  // namespace game
