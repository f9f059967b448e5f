#include "features/university/SciencerIconItem.h"

#include <array>
#include <cstdio>

#include "game/assets/QARNTheme.h"
#include "game/assets/UIFactory.h"
#include "game/model/ARMModel.h"

namespace game {
namespace {

constexpr float WIDTH = 124;
constexpr kit::Colour UNLIT = 0x4A423C;

}  // namespace

std::string researchTime(int seconds) {
    const int left = std::max(seconds, 0), hours = left / 3600;
    std::array<char, 32> text{};
    std::snprintf(text.data(), text.size(), hours ? "%d:%02d:%02d" : "%02d:%02d:%02d", hours, left / 60 % 60,
                  left % 60);
    return text.data();
}

SciencerIconItem::SciencerIconItem(AtlasPtr atlas, std::shared_ptr<const ScienceVo> science,
                                   std::function<void()> chosen)
    : atlas_(std::move(atlas)), science_(std::move(science)) {
    const std::string number = std::to_string(science_->index + 1);
    name = "science" + number;
    ground_ = part("infantry_bg", {0, 0});
    soldier_ = part("infantry_" + number, {12, 12});
    part("name_type_" + number, {8, 119});
    levelGround_ = part("lv_bar", {76, 117});
    uping_ = part("uping", {6, 56});
    lock_ = part("lock", {39, 40});
    fights_ = part("fight_icon", {82, 8});
    highlight_ = part("choose_buf", {0, 0});
    highlight_->visible = false;
    level_ = UIFactory::label(
        this,
        {.x = 76,
         .y = 119,
         .width = 44,
         .textFormat = kit::TextFormat{.font = "num6", .size = 20, .colour = kit::WHITE, .align = kit::Align::Centre}});
    time_ =
        UIFactory::label(this, {.y = 60, .width = WIDTH, .textFormat = textFormat(22, kit::WHITE, kit::Align::Centre)});
    upData();
    onTap(life(), std::move(chosen));
}

std::shared_ptr<kit::Image> SciencerIconItem::part(std::string_view name, kit::Point at) {
    return UIFactory::image(this, {.source = atlas_ ? atlas_->texture(name) : nullptr, .x = at.x, .y = at.y});
}

void SciencerIconItem::isChoose(bool isChosen) {
    highlight_->visible = isChosen && !science_->lock;
}

void SciencerIconItem::upData() {
    const ArmVo* soldier = ARMModel::getInstance().getArmInfoForIndex(science_->index);
    ground_->setTexture(atlas_->texture(science_->lock ? "lock_bg" : "infantry_bg"));
    levelGround_->setTexture(atlas_->texture(science_->lock ? "lv_bar_lock" : "lv_bar"));
    soldier_->tint = science_->lock ? UNLIT : kit::WHITE;
    lock_->visible = science_->lock;
    fights_->visible = soldier && !soldier->isStandby;
    uping_->visible = science_->uping;
    level_->setText(science_->lock ? "" : std::to_string(science_->lv));
    time_->setText(science_->runs() ? researchTime(science_->delay) : "");
}

}  // namespace game
