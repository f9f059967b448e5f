#include "features/university/SciencerBar.h"

#include "game/assets/QARNTheme.h"
#include "game/assets/UIAssets.h"
#include "game/assets/UIFactory.h"
#include "game/model/ARMModel.h"
#include "game/model/ConstantGlobal.h"
#include "game/model/PropDictMode.h"
#include "game/model/UserInfoModel.h"
#include "game/rules/Language.h"

namespace game {
namespace {

constexpr float MARGIN = 20, STATS_Y = 72, STAT_HEIGHT = 32, BUTTON_WIDTH = 156, BUTTONS_Y = 346;

}  // namespace

SciencerBar::SciencerBar(AtlasPtr atlas) : atlas_(std::move(atlas)) {
    const auto ground = std::make_shared<kit::SlicedImage>(UIAssets::getTexture("listBg"), kit::Rect{10, 10, 26, 26});
    ground->setWidth(WIDTH), ground->setHeight(HEIGHT);
    add(ground);
    UIFactory::image(this, {.source = atlas_->texture("big_lv_bar"), .x = MARGIN, .y = 16});
    level_ = UIFactory::label(
        this,
        {.x = MARGIN,
         .y = 20,
         .width = 56,
         .textFormat = kit::TextFormat{.font = "num6", .size = 24, .colour = kit::WHITE, .align = kit::Align::Centre}});
    name_ = UIFactory::label(this, {.x = 90, .y = 18, .width = WIDTH - 110, .theme = LABEL_NAME_YELLOW});
    UIFactory::image(this, {.source = atlas_->texture("name_line"), .x = 24, .y = 60});
    addStats();
    tip_ = UIFactory::image(this, {.source = atlas_->texture("word_img_1"), .y = 110});
    tip_->x = (WIDTH - tip_->width()) / 2;
    talk_ = line(STATS_Y + 4 * STAT_HEIGHT + 6, 18, WHITE_TEXT_COLOR);
    soldiers_ = line(BUTTONS_Y - 66, 18, YELLOW_TEXT_COLOR);
    addButtons();
}

std::shared_ptr<kit::Label> SciencerBar::line(float y, float size, kit::Colour colour) {
    return UIFactory::label(this, {.x = MARGIN,
                                   .y = y,
                                   .width = WIDTH - 2 * MARGIN,
                                   .textFormat = textFormat(size, colour),
                                   .own = [](kit::Label& label) { label.setWrap(true); }});
}

void SciencerBar::addStats() {
    stats_ = UIFactory::sprite(this);
    int row = 0;
    for (const std::string_view word : {"lbl_word_4", "lbl_word_2", "lbl_word_3", "lbl_word_1"}) {
        const float y = STATS_Y + static_cast<float>(row) * STAT_HEIGHT;
        UIFactory::image(stats_.get(), {.source = atlas_->texture(word), .x = MARGIN, .y = y});
        bars_[row] = stats_->add<BicolorProgressLine>(atlas_->texture("bars_bg"), atlas_->texture("green_bars"));
        bars_[row]->x = 92, bars_[row]->y = y + 3;
        bars_[row]->sign = "+";
        ++row;
    }
}

void SciencerBar::addButtons() {
    const auto price = [this](float x) {
        return UIFactory::label(this,
                                {.x = x + 44, .y = BUTTONS_Y - 34, .textFormat = textFormat(22, YELLOW_TEXT_COLOR)});
    };
    const float left = MARGIN, right = WIDTH - MARGIN - BUTTON_WIDTH, coinY = BUTTONS_Y - 23;
    silver_ = UIAssets::getGoldImage(left + 24, coinY, this, 0.8F);
    ingots_ = UIAssets::getMoneyImage(left + 24, coinY, this, 0.8F);
    armSilver_ = UIAssets::getGoldImage(right + 24, coinY, this, 0.8F);
    price_ = price(left), armPrice_ = price(right);
    const auto button = [this](float x, std::string_view name, const std::function<void()>& triggered) {
        const auto made = UIFactory::button(
            this,
            {.x = x, .y = BUTTONS_Y, .width = BUTTON_WIDTH, .theme = BUTTON_NAME_BLUE, .onTriggered = [&triggered] {
                 triggered();
             }});
        made->name = name;
        return made;
    };
    upButton_ = button(left, "upButton", onResearch);
    setArmButton_ = button(right, "setArmButton", onTrainingSoldiers);
    setArmButton_->setLabel(Language::msg("citySoldier_Training_soldiers"));
    for (const auto& pays : {upButton_, setArmButton_})
        pays->on(kit::Event::TRIGGERED, [it = pays.get()](const kit::Event&) { it->hasActed(); });
}

void SciencerBar::upDataInfo(const ScienceVo& science) {
    constexpr double MOST = 1360;
    const ArmVo& soldier = *ARMModel::getInstance().getArmInfoForIndex(science.index);
    name_->setText(science.type);
    level_->setText(std::to_string(science.lock ? 0 : science.lv));
    stats_->visible = !science.lock;
    tip_->visible = science.lock;
    const double strength[] = {soldier.Power(), soldier.Attack(), soldier.Defend(), soldier.Speed()};
    for (std::size_t i = 0; i < bars_.size(); ++i)
        bars_[i]->dataInfo(science.lock ? 0 : static_cast<int>(strength[i]), MOST);
    const std::string opens = science.upCondition < 0 ? Language::msg("science_closed")
                                                      : Language::msg("citySoldier_upCondition", science.upCondition);
    talk_->setText(science.lock ? opens : science.talk);
    soldiers_->setText(Language::msg("soldier_num_talk", soldier.have_num));
    soldiers_->visible = !science.lock && soldier.have_num > 0;
    showButtons(science);
}

void SciencerBar::showButtons(const ScienceVo& science) {
    const bool runs = science.runs(), mayRaise = !science.lock && science.lv > 0;
    upButton_->visible = !science.lock && (science.uping || science.lv < science.MaxLv);
    upButton_->setLabel(Language::msg(runs ? "upgrade_acc" : science.uping ? "upgrade_finish" : "citySoldier_but_up"));
    upButton_->setMeaning(upButton_->label() + science.type);
    upButton_->setEnabled(science.uping || !science.nProp || PropDictMode::count(science.nProp) >= science.nNum);
    setArmButton_->setMeaning(science.type);
    silver_->visible = upButton_->visible && !science.uping;
    ingots_->visible = runs && UserInfoModel::technologyBlueprint <= 0;
    price_->visible = silver_->visible || ingots_->visible;
    price_->setText(std::to_string(runs ? ConstantGlobal::MONEY_ACC_SCIENCER() : science.gold));
    armSilver_->visible = armPrice_->visible = setArmButton_->visible = mayRaise;
    const ArmVo& soldier = *ARMModel::getInstance().getArmInfoForIndex(science.index);
    armPrice_->setText(Language::msg("citySoldier_training_gold", static_cast<int>(soldier.gold)));
}

}  // namespace game
