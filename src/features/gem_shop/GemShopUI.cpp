#include "features/gem_shop/GemShopUI.h"

#include "game/core/Notifications.h"
#include "game/crafting/MergeDialog.h"
#include "game/model/ConstantGlobal.h"
#include "game/model/Gains.h"
#include "game/model/UserInfoModel.h"
#include "game/net/Comm.h"
#include "game/session/ItemPrice.h"
#include "game/session/Say.h"
#include "game/sheets/SheetFile.h"
#include "game/view/Registry.h"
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
    draws_ = container->add<kit::Sprite>();
    effect_ = container->add<GemShopEffect>();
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
    // Who can't pay has learnt it, too: no battle brings ingots.
    tips_.report(BUY);
    payWith(priceOf(draw), [id = draw.message](int) { server().ask(id, {}, {}, Comm::EACH_TIME); });
}

void GemShopUI::show(const std::vector<int>& drawn) {
    drawn.size() == 1 ? effect_->showOne(drawn.front()) : effect_->showTen(drawn);
}

// ---- the server's answers

namespace {

// What was drawn. The answers don't name its price.
void keep(const Value::List& gems, int paid) {
    std::vector<int> types;
    for (const Value& gem : gems) {
        types.push_back(gem["stone_type"].integer());
        grant({.what = Gain::GEM, .type = types.back(), .id = gem["stoneid"].integer()});
    }
    UserInfoModel::money -= paid * ConstantGlobal::MONEY_GEM_REFRESH;
    sendNotification(notify::PROP_UPDATALIST);
    tellDialog<GemShopUI>([types](GemShopUI& shop) { shop.show(types); });
}

const std::vector<ReplyRow> REPLIES = {
    {.id = NET_COMM_STONE_REFRESH,
     .change =
         [](const Value& gem) {
             keep({gem}, 1);
             say("Gemshop_Refresh_talk", nameOf({.what = Gain::GEM, .type = gem["stone_type"].integer()}));
         },
     .failed = "Gemshop_Refresh_fail"},
    {.id = NET_COMM_STONE_MANY_REFRESH,
     .change = [](const Value& reply) { keep(reply["arr"].items(), 10); },
     .failed = "Gemshop_Refresh_fail"},
};

}  // namespace

GemShopCommand::GemShopCommand() {
    hear(REPLIES);
    on(NET_COMM_STONE_ARTIFICE, [](const Value& answer) { GEM_MERGING.hear(answer); });
}

void enterGemShop(Registry& game) {
    game.command<GemShopCommand>(GemShopCommand::GemShop_COMMAND);
    game.dialog<GemShopUI>({.tellsTasks = true});
    game.dialog(GEM_MERGING.dialog, [] { return std::make_shared<MergeDialog>(GEM_MERGING); }, {.tellsTasks = true});
}

}  // namespace game
