#include "features/blacksmith/BlacksmithShop.h"

#include "game/core/Notifications.h"
#include "game/core/Prompts.h"
#include "game/model/Gains.h"
#include "game/model/PropDictMode.h"
#include "game/model/StatKinds.h"
#include "game/model/UserInfoModel.h"
#include "game/net/Comm.h"
#include "game/rules/Ini_Rules.h"
#include "game/rules/Language.h"
#include "game/session/NetResultErrAlert.h"
#include "game/sheets/ItemCard.h"
#include "game/sheets/SheetFile.h"
#include "game/view/Registry.h"
#include "game/widgets/TipTitleBar.h"
#include "kit/base/Scheduler.h"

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
    recipes_->onTap([this](const BlacksmithShopItemVo& recipe) {
        if (recipe.isHidden()) return;
        chosen_ = recipe;
        show();
    });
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
    chosen_ = BlacksmithShopModel::getData(kind).front();
    show();
    recipes_->turnTo(0, 0);
}

void BlacksmithShop::show() {
    recipes_->setItems(BlacksmithShopModel::getData(kind_));
    showChosen();
}

void BlacksmithShop::showChosen() {
    const Rule_equip& rule = *chosen_.rule;
    const Value card = ItemCard::ofType(rule.nType), crystal = ItemCard::ofType(rule.nMergeProp);
    const Rule_prop* item = Ini_Rules::rulePropDict().find(rule.nType);
    const bool isLocked = chosen_.islock(), isPayable = hasSilver(rule) && hasCrystals(rule);
    const auto colour = [](bool isThere) { return isThere ? "text" : "missing"; };
    sheet_.fill({{"name", card["name"]},
                 {"picture", card["picture"]},
                 {"gives", statOf(rule) + " " + std::to_string(chosen_.from) + "~" + std::to_string(chosen_.to)},
                 {"text", isLocked ? Language::msg("blacksmithShop_openLv", chosen_.opensAt())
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
    const Rule_equip& rule = *chosen_.rule;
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
    show();
}

// ---- the server's answer

namespace {

// "武力+13环首刀 闪避 +8 ": with what the first piece has beyond its kind.
std::string described(int type, const Value& piece) {
    const Rule_equip* rule = Ini_Rules::ruleEquipmentDict().find(type);
    const StatKind* extra = statKind(piece["extra_kind"].integer());
    return (rule ? rule->strDesc : "") + nameOf({.what = Gain::EQUIPMENT, .type = type}) +
           (extra ? " " + Language::msg(extra->extra) + " +" + piece["extra_attr"].asText() + " " : "");
}

void keep(const Value& answer) {
    for (const Value& piece : answer["arr"].items())
        grant({.what = Gain::EQUIPMENT,
               .type = answer["equip_type"].integer(),
               .id = piece["eid"].integer(),
               .extraKind = piece["extra_kind"].integer(),
               .extra = piece["extra_attr"].integer()});
    PropDictMode::propReduce(answer["ptype"].integer(), answer["pnum"].integer());
}

// The player reads what it is when it lies in the stove.
void tell(const Value& answer) {
    constexpr int STOVE_MS = 2000;
    static const kit::Scope wholeRun;
    const int type = answer["equip_type"].integer();
    const std::string text = Language::msg("blacksmithshop_merge", described(type, answer["arr"][0]),
                                           static_cast<int>(answer["arr"].size()));
    kit::Scheduler::current().after(wholeRun, STOVE_MS, [text] { GlobalMessage::showMsg(text); });
    tellDialog<BlacksmithShop>([type](BlacksmithShop& shop) { shop.showMade(type); });
}

const std::vector<ReplyRow> REPLIES = {{.id = NET_COMM_EQUIP_MERGE,
                                        .change = keep,
                                        .paid = ReplyRow::COINS,
                                        .failed = "blacksmithshop_failure",
                                        .then = tell}};

}  // namespace

EquipCommand::EquipCommand() {
    hear(REPLIES);
}

void enterBlacksmith(Registry& game) {
    game.command<EquipCommand>(EquipCommand::EQUIP_COMMAND);
    game.dialog<BlacksmithShop>({.tellsTasks = true});
}

}  // namespace game
