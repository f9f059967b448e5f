#include "features/world_map/PushNpcItem.h"

#include "game/assets/QARNTheme.h"
#include "game/assets/UIAssets.h"
#include "game/assets/UIFactory.h"
#include "kit/display/Filter.h"

namespace game {

PushNpcItem::PushNpcItem(const Pictures& pictures, std::function<void()> tapped) {
    const auto image = [this](const kit::TexturePtr& source, float x, float y) {
        return UIFactory::image(this, {.source = source, .x = x, .y = y});
    };
    castle_ = image(pictures.castle, 0, 0);
    plate_ = image(pictures.plate, 46, 145);
    name_ = image(pictures.name, 107, 147);
    name_->pivotX = name_->width() / 2;
    lock_ = image(pictures.lock, 81, 50);
    star_ = image(pictures.star, 164, 147);
    team_ = add<kit::Clip>(pictures.team, 3);
    team_->x = 75, team_->y = -30;
    showTeams(false);
    setIsLocked(true);
    onTap(life(), [this, tapped = std::move(tapped)] {
        if (!isLocked_) tapped();
    });
}

void PushNpcItem::setIsLocked(bool isLocked) {
    isLocked_ = isLocked;
    castle_->visible = star_->visible = !isLocked;
    lock_->visible = isLocked;
    lock_->opacity = 0.85f;
    plate_->opacity = name_->opacity = isLocked ? 0.75f : 1;
    name_->filter = isLocked ? kit::Filter::greyscale() : nullptr;
}

void PushNpcItem::currentPassed(bool isPassed, int prize) {
    constexpr kit::Colour HOLE = 0x6B4A33;
    star_->tint = isPassed ? kit::WHITE : HOLE;
    star_->opacity = isPassed ? 1 : 0.8f;
    if (tag_) tag_->removeFromParent();
    tag_.reset();
    if (isPassed || prize <= 0) return;
    tag_ = hangTag(120);
    UIAssets::getGoldImage(24, 16, tag_.get(), 0.52f);
    kit::TextFormat numbers = textFormat(22, 0xFFE9A8);
    numbers.font = "num7";
    UIFactory::label(tag_.get(), {.text = std::to_string(prize), .x = 42, .y = 6, .textFormat = numbers});
}

void PushNpcItem::showTeams(bool areThere) {
    team_->visible = areThere;
}

void PushNpcItem::markAsLevels(const kit::TexturePtr& caption) {
    star_->setTexture(UIAssets::getTexture("warNum_icon"));
    UIFactory::image(hangTag(134).get(), {.source = caption, .x = 10});
}

std::shared_ptr<kit::Sprite> PushNpcItem::hangTag(float width) {
    const auto tag = UIFactory::sprite(this, 125 - width / 2, 178);
    const auto ground = tag->add<kit::SlicedImage>(UIAssets::getTexture("textBg"), kit::Rect{16, 8, 208, 20});
    ground->setWidth(width), ground->setHeight(32);
    return tag;
}

}  // namespace game
