#include "features/menu/UserInfoBar.h"

#include <algorithm>
#include <cmath>

#include "game/assets/QARNTheme.h"
#include "game/assets/UIAssets.h"
#include "game/assets/UIFactory.h"
#include "game/core/Global.h"
#include "game/model/UserInfoModel.h"
#include "game/net/Comm.h"
#include "game/rules/Ini_Rules.h"
#include "game/view/Dialog.h"

namespace game {
namespace {

kit::TextFormat numbers(const char* font) {
    kit::TextFormat format = textFormat(Global::FONT_SIZE_SMALL, kit::WHITE);
    format.font = font;
    return format;
}

constexpr float NAME_WIDTH = 136;

const char* flagOf(int country) {
    constexpr const char* FLAGS[] = {"wei", "wei", "wu", "shu"};
    return country >= 1 && country <= 3 ? FLAGS[country] : FLAGS[0];
}

std::string warsLeft() {
    const int most = privileges(UserInfoModel::vipLv).battlesADay;
    return std::to_string(most - UserInfoModel::warNum) + "/" + std::to_string(most);
}

// As large as others, or as small as it has to be to stay whole.
kit::TextFormat fitting(const std::string& name, float room) {
    constexpr float SMALLEST = 14;
    kit::TextFormat format = textFormat(22, kit::WHITE, kit::Align::Centre);
    const float width = kit::TextField(name, format).textBounds().width;
    if (width > room) format.size = std::max(std::floor(format.size * room / width), SMALLEST);
    return format;
}

}  // namespace

UserInfoBar::UserInfoBar() : BaseUI({AssetsConstant::HEAD}) {}

void UserInfoBar::construct() {
    addPlates();
    addLabels();
    userInfoUpdata();
    server().fetch(NET_COMM_USER_WAR_INFO);
}

void UserInfoBar::addPlates() {
    for (const float left : {2.F, 240.F, 480.F, 720.F}) {
        const auto plate = UIFactory::image(this, {.source = UIAssets::getTexture("palyerNameBar"), .x = left, .y = 2});
        if (left == 2) plate->onTap(scope(), [] { openDialog("Rank"); });
    }
    flag_ = UIFactory::image(this, {.source = UIAssets::getTexture(flagOf(UserInfoModel::country)), .x = 250, .y = 2});
    UIFactory::image(this, {.source = UIAssets::getTexture("gold"), .x = 486, .y = -4});
    UIFactory::image(this, {.source = UIAssets::getTexture("money"), .x = 725, .y = -4});
    UIFactory::image(this, {.source = UIAssets::getTexture("warNumbg"), .x = 8, .y = 45})->scaleX = 1.1f;
    const auto wars = UIFactory::image(this, {.source = UIAssets::getTexture("warNum_icon"), .x = 10, .y = 50});
    wars->scaleX = wars->scaleY = 0.67f;
    UIFactory::image(this, {.source = UIAssets::getTexture("vipIcon"), .x = 130, .y = 50});
}

void UserInfoBar::addLabels() {
    const auto label = [this](float x, float y, float width, float height, const kit::TextFormat& format) {
        const auto made =
            UIFactory::label(this, {.x = x, .y = y, .width = width, .height = height, .textFormat = format});
        made->touchable = false;
        return made;
    };
    const kit::TextFormat white = textFormat(22, kit::WHITE, kit::Align::Centre);
    nickname_ = label(12, 12, NAME_WIDTH, 36, white);
    nickname_->setCut(true);
    level_ = label(150, 12, 60, 36, white);
    title_ = label(300, 12, 130, 36, white);
    gold_ = label(546, 17, 140, 24, numbers("num7"));
    money_ = label(780, 17, 140, 24, numbers("num7"));
    kit::TextFormat green = textFormat(Global::FONT_SIZE_SMALL, 0x2DD755);
    green.bold = true;
    warNum_ = label(45, 48, 120, 36, green);
    vip_ = label(180, 53, 65, 24, numbers("num9"));
}

void UserInfoBar::userInfoUpdata() {
    if (!constructed()) return;
    const int title = UserInfoModel::getCurrentTitle();
    nickname_->setText(UserInfoModel::strNickName);
    nickname_->setFormat(fitting(UserInfoModel::strNickName, NAME_WIDTH));
    money_->setText(std::to_string(UserInfoModel::money));
    gold_->setText(std::to_string(UserInfoModel::gold));
    level_->setText(std::to_string(title + 1) + "级");
    title_->setText(Ini_Rules::ruleTitleVec()[title].strTitle);
    vip_->setText(std::to_string(UserInfoModel::vipLv));
    warNum_->setText(warsLeft());
    flag_->setTexture(UIAssets::getTexture(flagOf(UserInfoModel::country)));
}

}  // namespace game
