#include "features/gem_shop/GemShopUI.h"

#include "game/core/Notifications.h"
#include "game/model/ConstantGlobal.h"
#include "game/model/UserInfoModel.h"
#include "game/net/Comm.h"
#include "game/session/ItemPrice.h"
#include "game/sheets/SheetFile.h"
#include "game/widgets/TipTitleBar.h"

namespace game {

struct GemDraw {
    std::string_view button, glows, colour;  // in the sheet
    int count;
    int message;
    std::string_view question;
};

namespace {

constexpr GemDraw DRAWS[] = {
    {"money_but", "canOne", "oneColour", 1, NET_COMM_STONE_REFRESH, "GemShop_gem_refresh_tip"},
    {"ten_money_but", "canTen", "tenColour", 10, NET_COMM_STONE_MANY_REFRESH, "GemShop_gem_refresh_ten_tip"},
};

constexpr std::string_view BUY = "stoneBuy";  // to the tutorial

ItemPrice priceOf(const GemDraw& draw) {
    return {.count = draw.count,
            .each = ConstantGlobal::MONEY_GEM_REFRESH,
            .asks = ItemPrice::AS_SET,
            .question = draw.question,
            .failed = "Gemshop_Refresh_fail"};
}

}  // namespace

GemShopUI::GemShopUI()
    : Workshop(
          ID,
          {AssetsConstant::SACRIFICEBG, AssetsConstant::SKILL_HALL, AssetsConstant::GOOD, AssetsConstant::COMMAIDROOM,
           AssetsConstant::INTENSIFY_FURNACE, AssetsConstant::BLACKSMITH_SHOP, AssetsConstant::STARIMG},
          {.label = "citySoldier_but_in", .enterTip = "stoneInfo"}) {}

void GemShopUI::construct() {
    const auto container = addRoom(picture("Sacrifice_Bg"));
    draws_ = container->add<kit::Sprite>(), effect_ = container->add<GemShopEffect>();
    gems_ = container->add<kit::Sprite>();
    sheet_ = Sheet(*draws_, SheetFile::items("workshops/gem-shop"));
    for (const GemDraw& one : DRAWS) sheet_.on(one.button, [this, &one] { buy(one); });
    sheet_.on("merge_but", [this] { showShelf(true); });
    sheet_.on("back", [this] { onClose(); });
    shelf_.emplace(*gems_, GEM_MERGING, "workshops/gems", [this] { showShelf(false); });
    gems_->visible = false;
    TipTitleBar::addChileTitleBarAndAutoUpLv(picture("GemShop_title"), *container, building().type);
    addUpgrade();
    hear(notify::RESOURCE_UPDATA, [this](const Notification&) { showPrices(); });
    showPrices();
    welcome(*container, draws_);
}

void GemShopUI::showPrices() {
    Value words = Value::object();
    for (const GemDraw& one : DRAWS) {
        const bool isWithinReach = priceOf(one).isWithinReach();
        words.set(one.glows, isWithinReach);
        words.set(one.colour, isWithinReach ? "text" : "missing");
    }
    sheet_.fill(words);
}

void GemShopUI::showShelf(bool isOpen) {
    draws_->visible = !isOpen;
    gems_->visible = isOpen;
}

void GemShopUI::buy(const GemDraw& draw) {
    if (draw.count > 1 && server().awaits(draw.message)) return;  // a hasty finger
    priceOf(draw).isWithinReach() ? tips_.report(BUY) : sendNotification(TOO_DEAR);
    payWith(priceOf(draw), [id = draw.message](int) { server().ask(id, {}, {}, Comm::EACH_TIME); });
    if (draw.count > 1) sheet_.find<kit::Button>(draw.button)->hasActed();
}

void GemShopUI::show(const std::vector<int>& drawn) {
    drawn.size() == 1 ? effect_->showOne(drawn.front()) : effect_->showTen(drawn);
}

}  // namespace game
