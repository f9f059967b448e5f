#include "game/widgets/IntegratedResourceBar.h"

#include <cmath>

#include "game/assets/UIAssets.h"
#include "game/assets/UIFactory.h"
#include "game/core/AppFacade.h"
#include "game/core/Notifications.h"
#include "game/model/UserInfoModel.h"
#include "kit/display/Tween.h"

namespace game {
namespace {

using Bar = IntegratedResourceBar;

const StockNumber* stockOf(std::string_view type) {
    if (type == Bar::rock_type) return &UserInfoModel::rock;
    if (type == Bar::technologyBlueprint_type) return &UserInfoModel::technologyBlueprint;
    if (type == Bar::inviteTalentChart_type) return &UserInfoModel::inviteTalentChart;
    if (type == Bar::horseSummon_type) return &UserInfoModel::horseSummon;
    if (type == Bar::petSummon_type) return &UserInfoModel::petSummon;
    if (type == Bar::SkillBook_type) return &UserInfoModel::skillBook;
    return nullptr;
}

}  // namespace

BaseResourceBar::BaseResourceBar(const kit::TexturePtr& ground, const kit::TexturePtr& icon) {
    touchable = false;
    UIFactory::image(this, {.source = ground});
    icon_ = UIFactory::image(this, {.source = icon, .x = 14, .y = 7});
    icon_->pivotX = std::floor(icon_->width() / 2), icon_->pivotY = std::floor(icon_->height() / 2);
    num_labe_ = UIFactory::label(this, {.x = 40,
                                        .y = 3,
                                        .width = 138,  // before the next coin
                                        .height = 50,
                                        .theme = LABEL_NAME_BIG,
                                        .own = [](kit::Label& label) { label.setShrinks(true); }});
}

void BaseResourceBar::upNum(int value) {
    num_labe_->setText(std::to_string(value));
}

void BaseResourceBar::changeIcont(const kit::TexturePtr& icon) {
    icon_->setTexture(icon);
    icon_->fitTexture();
}

IntegratedResourceBar::IntegratedResourceBar(std::string_view third) : third_(stockOf(third)) {
    constexpr float APART = 193;
    float next = 0;
    const auto counter = [&](std::string_view icon) {
        const auto made = add<BaseResourceBar>(UIAssets::getTexture("Resource"), UIAssets::getTexture(icon));
        made->x = next;
        next += APART;
        return made;
    };
    GoldBar = counter("gold");
    MoneyBar = counter("money");
    if (third_) thirdParty_bar = counter("rock");
    GoldBar->visible = MoneyBar->visible = third != rock_type;  // magic stones stand alone
    upNumber();
    AppFacade::getInstance().hear(notify::RESOURCE_UPDATA, life(), [this](const Notification&) { upNumber(); });
}

std::shared_ptr<kit::DisplayObject> IntegratedResourceBar::addchildResourceBar(kit::Sprite& container,
                                                                               std::string_view third, kit::Point at) {
    const auto bar = container.add<IntegratedResourceBar>(third);
    bar->x = at.x, bar->y = at.y;
    return bar;
}

void IntegratedResourceBar::upNumber() {
    GoldBar->upNum(UserInfoModel::gold);
    MoneyBar->upNum(UserInfoModel::money);
    if (third_) thirdParty_bar->upNum(*third_);
}

}  // namespace game
