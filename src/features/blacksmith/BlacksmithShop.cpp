#include "features/blacksmith/BlacksmithShop.h"

#include "game/core/Notifications.h"
#include "game/core/Prompts.h"
#include "game/model/PropDictMode.h"
#include "game/model/UserInfoModel.h"
#include "game/net/Comm.h"
#include "game/rules/Ini_Rules.h"
#include "game/rules/Language.h"
#include "game/session/NetResultErrAlert.h"
#include "game/sheets/ItemCard.h"
#include "game/sheets/SheetFile.h"
#include "game/widgets/TipTitleBar.h"

namespace game {
namespace {

bool hasSilver(const Rule_equip& rule) {
    return UserInfoModel::gold >= rule.nMergeGold;
}

bool hasCrystals(const Rule_equip& rule) {
    return PropDictMode::count(rule.nMergeProp) >= rule.nMerge;
}

// "武力+11": what the first two letters name.
std::string statOf(const Rule_equip& rule) {
    return rule.strDesc.substr(0, rule.strDesc.find('+'));
}

}  // namespace

BlacksmithShop::BlacksmithShop()
    : Workshop(ID,
               {AssetsConstant::BLACKSMITH_SHOP, AssetsConstant::BUILDINGUI_STOVEGLOW, AssetsConstant::GOOD,
                AssetsConstant::INTENSIFY_FURNACE},
               {.label = "blacksmithShop_men_tip",
                .enterTip = "cityInside_BlacksmithShoop_init",
                .upgradeTip = "BlacksmithShopUpBtn"}) {}

void BlacksmithShop::construct() {
    const auto container = addRoom(picture("bg"));
    page_ = container->add<kit::Sprite>();
    sheet_ = Sheet(*page_, SheetFile::items("workshops/blacksmith"));
    recipes_ = sheet_.grid<BlacksmithShopItemVo>("recipes", [this](const BlacksmithShopItemVo& recipe) {
        if (recipe.isHidden()) return Value{{"blank", true}, {"locked", true}};
        Value card = ItemCard::ofType(recipe.rule->nType);
        card.set("isLocked", recipe.islock());
        card.set("lit", recipe == chosen_);
        card.set("colour", recipe == chosen_ && !recipe.islock() ? "missing" : "#04FE04");
        return card;
    });
    recipes_->onTap([this](const BlacksmithShopItemVo& recipe) { choose(recipe); });
    sheet_.on("kinds", [this](int tab) { open(tab + 1); });
    sheet_.on("make", [this] { make(); });
    sheet_.on("back", [this] { onClose(); });
    stove_ = container->add<BlacksmithShopEffect>();
    TipTitleBar::addChileTitleBarAndAutoUpLv(picture("blacksmithShop_title"), *container, building().type);
    title_ = container->children().back();
    addUpgrade();
    hear(notify::RESOURCE_UPDATA, [this](const Notification&) { showChosen(); });
    open(1);
    welcome(*container, page_);
}

void BlacksmithShop::open(int kind) {
    kind_ = kind;
    const std::vector<BlacksmithShopItemVo> recipes = BlacksmithShopModel::getData(kind);
    chosen_ = recipes.empty() ? std::nullopt : std::optional(recipes.front());
    recipes_->setItems(recipes);
    recipes_->turnTo(0, 0);
    showChosen();
}

void BlacksmithShop::choose(const BlacksmithShopItemVo& recipe) {
    if (recipe.isHidden()) return;
    chosen_ = recipe;
    showRecipes();
    showChosen();
}

void BlacksmithShop::showRecipes() {
    recipes_->setItems(BlacksmithShopModel::getData(kind_));
}

void BlacksmithShop::showChosen() {
    if (!chosen_) return sheet_.fill({});
    const Rule_equip& rule = *chosen_->rule;
    const Value card = ItemCard::ofType(rule.nType), crystal = ItemCard::ofType(rule.nMergeProp);
    const Rule_prop* item = Ini_Rules::rulePropDict().find(rule.nType);
    const bool isLocked = chosen_->islock(), isPayable = hasSilver(rule) && hasCrystals(rule);
    const auto colour = [](bool isThere) { return isThere ? "text" : "missing"; };
    sheet_.fill({{"name", card["name"]},
                 {"picture", card["picture"]},
                 {"gives", statOf(rule) + " " + std::to_string(chosen_->from) + "~" + std::to_string(chosen_->to)},
                 {"text", isLocked ? Language::msg("blacksmithShop_openLv", chosen_->opensAt())
                          : item   ? item->strIntro
                                   : ""},
                 {"silver", Language::msg("blacksmithShop_gold", rule.nMergeGold)},
                 {"silverColour", colour(hasSilver(rule))},
                 {"crystals", Language::msg("blacksmithShop_prop", crystal["name"].text(), rule.nMerge)},
                 {"crystalsColour", colour(hasCrystals(rule))},
                 {"count", Language::msg("blacksmithShop_num", 1)},
                 {"countColour", colour(isPayable)},
                 {"payable", isPayable && !isLocked},
                 {"crystal", "UI:" + std::to_string(rule.nMergeProp)},
                 {"held", std::to_string(PropDictMode::count(rule.nMergeProp))}});
}

void BlacksmithShop::make() {
    const Rule_equip& rule = *chosen_->rule;
    const std::string failed = Language::msg("blacksmithshop_failure");
    if (!hasSilver(rule)) return NetResultErrAlert::showErrAlert(ErrorMsgConstant::ENO_RESOURCE, failed);
    if (!hasCrystals(rule)) {
        const std::string crystal = ItemCard::ofType(rule.nMergeProp)["name"].text();
        return GlobalAlert::show(Language::msg("blacksmithShop_prop_lack", crystal), failed);
    }
    server().ask(NET_COMM_EQUIP_MERGE, {rule.nKind, rule.nLevel, 1});
}

void BlacksmithShop::showMade(int type) {
    const Rule_equip* rule = Ini_Rules::ruleEquipmentDict().find(type);
    showChosen();
    if (!rule) return;
    const auto pictureOf = [](int item) { return SheetFile::picture(ItemCard::ofType(item)["picture"].text()); };
    page_->visible = title_->visible = false;
    stove_->visible = true;
    stove_->showEffect(pictureOf(rule->nMergeProp), pictureOf(type), [this] {
        page_->visible = title_->visible = true;
        stove_->visible = false;
    });
}

void BlacksmithShop::update(const Value& news) {
    Workshop::update(news);
    showRecipes();
    showChosen();
}

}  // namespace game
