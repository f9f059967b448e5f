#include "features/recruiting/RecruitingDialog.h"

#include <algorithm>
#include <set>

#include "features/recruiting/DrawReveal.h"
#include "features/recruiting/OfferLooks.h"
#include "features/recruiting/RecruitingCommand.h"
#include "game/assets/UIAssets.h"
#include "game/building/Rail.h"
#include "game/core/Notifications.h"
#include "game/net/Comm.h"
#include "game/rules/Ini_Rules.h"
#include "game/rules/Language.h"
#include "game/sheets/SheetFile.h"
#include "game/widgets/IntegratedResourceBar.h"
#include "game/widgets/Price.h"
#include "game/widgets/TipTitleBar.h"
#include "kit/base/Scheduler.h"
#include "kit/display/Clip.h"
#include "kit/display/Tween.h"

namespace game {
namespace {

constexpr std::string_view DRAWS = "houses/draws";
constexpr double STEP = 0.7;  // seconds between two of many new offers

// Who stands there leaves when the next one has his picture.
void putInPlace(kit::Sprite& place, const std::shared_ptr<kit::DisplayObject>& next) {
    place.add(next);
    const auto clear = [&place, next = next.get()] {
        while (place.children().front().get() != next) place.remove(*place.children().front());
    };
    const auto view = std::dynamic_pointer_cast<BaseUI>(next);
    if (view)
        view->tell(clear);
    else
        clear();
}

}  // namespace

RecruitingDialog::RecruitingDialog(const RecruitingShop& shop) : BaseBuildingDialog(shop.dialog), shop_(shop) {
    std::set<std::string> files(atlasFiles().begin(), atlasFiles().end());
    for (const std::string_view sheet : {shop.sheet, DRAWS, DrawReveal::sheetOf(shop)})
        for (const std::string& atlas : SheetFile::atlases(sheet)) files.insert(atlas);
    setAtlases({files.begin(), files.end()});
    tips_.isThere = [this](std::string_view tarName) {
        if (talks_ == REFUSES) return tarName == shop_.tips.grow;
        return tarName != shop_.tips.offers || !shop_.offers.empty();
    };
    tips_.isPast = [this](std::string_view tarName) {  // nobody is asked to draw again, also when an offer has run out
        return shop_.offers.empty() ? tarName == shop_.tips.offers && talks_ == GREETS : tarName == shop_.tips.draw;
    };
    if (!shop.runsOut) shop.offers.clear();
    Recruiting::list(shop);
}

void RecruitingDialog::construct() {
    container_ = addFrame(SheetFile::picture(shop_.ground));
    addPage();
    Rail::add(*container_);
    addDraws();
    TipTitleBar::addChileTitleBarAndAutoUpLv(SheetFile::picture(shop_.title), *container_, building().type);
    purse_ = IntegratedResourceBar::addchildResourceBar(*container_, shop_.counter);
    addUpgrade();
    hear(notify::RESOURCE_UPDATA, [this](const Notification&) { showDraws(); });
    hear(notify::CAME_BACK, [this](const Notification&) {  // offers may have been paid for, and not told
        UserInfoModel::setTenPumpingBuff(false);
        Recruiting::list(shop_);
    });
    showOffers();
}

void RecruitingDialog::addPage() {
    offersLayer_ = container_->add<kit::Sprite>();
    page_ = Sheet(*offersLayer_, SheetFile::items(shop_.sheet));
    list_ = page_.list<Offer>("list", [this](const Offer& offer) { return OfferLooks::row(shop_, offer.type); });
    list_->onChoose([this](const Offer& offer) { show(offer); });
    page_.on("buyBtn", [this] {
        if (const Offer* offer = list_->selectedItem()) Recruiting::take(shop_, offer->id, offer->type);
    });
    if (!shop_.sellsGenerals()) return;
    constexpr float TURNS = 8;  // pictures a second
    const auto circle = kit::centred(page_.find("circle")->add<kit::Clip>(pictures("foot_circle"), TURNS));
    for (std::size_t i = 0; i < bars_.size(); ++i)
        bars_[i] = page_.find("bar" + std::to_string(i))
                       ->add<BicolorProgressLine>(SheetFile::picture("WINEBAR:bars_bg"),
                                                  SheetFile::picture("WINEBAR:green_bars"));
}

void RecruitingDialog::addDraws() {
    drawsLayer_ = container_->add<kit::Sprite>();
    draws_ = Sheet(*drawsLayer_, SheetFile::items(DRAWS));
    draws_.on("money_but", [this] { order(1); });
    draws_.on("ten_money_but", [this] { order(RecruitingShop::DRAWS); });
    draws_.on("back", [this] { onClose(); });
    const auto over = [this](const char* button) {
        const auto object = draws_.find<kit::Button>(button);
        return drawsLayer_->add<Price>(UIAssets::getTexture("money"), object->x + object->width() / 2, Rail::PRICES);
    };
    draws_.fill({{"draw", Language::msg(shop_.texts.draw)}, {"tenDraws", Language::msg(shop_.texts.tenDraws)}});
    tenPrice_ = over("ten_money_but"), onePrice_ = over("money_but");
    kit::Scheduler::current().every(scope(), 200, [this] {
        const bool hasMore = list_->position().y + 1 < list_->furthest().y;
        if (draws_.words()["more"].boolean() != hasMore) draws_.change({{"more", hasMore}});
    });
}

void RecruitingDialog::update(const Value& data) {
    BaseBuildingDialog::update(data);
    showOffers();
}

void RecruitingDialog::onClose() {
    tips_.report(shop_.tips.close);
    BaseBuildingDialog::onClose();
}

void RecruitingDialog::onUpBuilding() {
    tips_.report(shop_.tips.grow);
    BaseBuildingDialog::onUpBuilding();
}

// ---- the offers

void RecruitingDialog::showOffers() {
    if (talks_ == REFUSES) return;
    showDraws();
    if (shop_.offers.empty()) return greet();
    welcomeBack();
    std::vector<Offer> offers;
    for (const Value& offer : shop_.offers) offers.push_back({offer["id"].integer(), offer["type"].integer()});
    hidden_ = std::min(hidden_, static_cast<int>(offers.size()) - 1);
    offers.erase(offers.begin(), offers.begin() + hidden_);
    list_->renewItems(std::move(offers), [](const Offer& one, const Offer& other) { return one.id == other.id; });
    if (list_->selected() < 0) select(0);
    tips_.showPending();
}

void RecruitingDialog::select(int index) {
    list_->select(index);
    list_->scrollToRow(index);
}

void RecruitingDialog::choose(int offer) {
    showOffers();
    const auto& offers = list_->items();
    const auto found = std::ranges::find(offers, offer, &Offer::id);
    if (found != offers.end()) select(static_cast<int>(found - offers.begin()));
}

void RecruitingDialog::show(const Offer& offer) {
    Value facts = OfferLooks::facts(shop_, offer.type);
    facts.set("take", Language::msg(shop_.texts.take));
    page_.fill(facts);
    showDraws();
    page_.find<kit::Button>("buyBtn")->setMeaning(std::to_string(offer.id));
    if (const auto figure = OfferLooks::figure(shop_, offer.type)) putInPlace(*page_.find("figure"), figure);
    if (!shop_.sellsGenerals()) return;
    constexpr int MOST[] = {45, 40, 30, 35};
    for (std::size_t i = 0; i < bars_.size(); ++i)
        bars_[i]->dataInfo(facts["value" + std::to_string(i)].integer(), MOST[i]);
}

// In the two houses whose offers run out the next one takes the place of the sold one, in the others the first.
void RecruitingDialog::sold(int place) {
    showOffers();
    if (talks_ != NOBODY) return;
    const int last = static_cast<int>(list_->items().size()) - 1;
    select(shop_.runsOut ? std::min(std::max(place - hidden_, 0), last) : 0);
}

// ---- draws

void RecruitingDialog::showDraws() {
    const bool isIdle = hidden_ == 0;
    const auto isPayable = [&](int draws) { return isIdle && UserInfoModel::money >= shop_.ingots(draws); };
    draws_.change({{"idle", isIdle}, {"glows", isPayable(1)}, {"tenGlows", isPayable(RecruitingShop::DRAWS)}});
    const kit::Colour colour = isIdle ? BUTTON_NOR_COLOR : WAITING_COLOR;
    onePrice_->tell(std::to_string(shop_.price(1)), colour);
    tenPrice_->tell(std::to_string(shop_.price(RecruitingShop::DRAWS)), colour);
    onePrice_->visible = shop_.ingots(1) > 0;  // an item pays
    const Offer* offer = list_->selectedItem();
    const bool isPoor = offer && UserInfoModel::gold < shop_.ware(offer->type).price;
    page_.change({{"priceColour", isPoor ? "missing" : "text"}});
}

void RecruitingDialog::order(int count) {
    if (count == 1 && container_->visible) tips_.report(shop_.tips.draw);
    Recruiting::draw(shop_, count, scope().guard([this, count] {
        closeReveal();
        talks_ = REFUSES;
        setNomeyTypeAndShow(*container_, page());
        tips_.showPending();
        if (count == 1) sendNotification(TOO_DEAR);
    }));
}

// Ten new offers come one after the other, the newest last.
void RecruitingDialog::revealNewest(int count) {
    hidden_ = std::min(count, static_cast<int>(shop_.offers.size()));
    if (hidden_ == 0) return;
    list_->select(0);
    showNext();
}

void RecruitingDialog::showNext() {
    if (hidden_ == 0) return;                      // the offers have changed meanwhile
    const bool hasChosen = list_->selected() > 0;  // he may be about to pay for that one
    --hidden_;
    showOffers();
    if (talks_ == NOBODY && !hasChosen) select(0);
    flash();
    if (hidden_ > 0) kit::Scheduler::current().delayedCall(scope(), STEP, [this] { showNext(); });
}

// Light runs over the first row.
void RecruitingDialog::flash() {
    constexpr float FAINT = 0.2F;
    kit::ListRow* row = list_->row(0);
    if (!row) return;
    const auto light = row->add<kit::Image>(SheetFile::picture("PATRONSAINT:choose_ef"));
    light->touchable = false;
    light->x = -11, light->y = -14;
    light->setWidth(row->width() + 22);
    light->opacity = FAINT;
    kit::animate(light, {.opacity = 1}, {.seconds = 0.3, .ease = kit::Ease::QuadOut});
    kit::animate(light, {.opacity = FAINT},
                 {.seconds = 0.3, .ease = kit::Ease::QuadIn, .delay = 0.4, .onEnd = [light = light.get()] {
                      light->removeFromParent();
                  }});
}

// ---- who talks

RecruitingDialog::Widgets RecruitingDialog::page() const {
    return {offersLayer_, drawsLayer_, purse_};
}

// As long as there is nothing to choose from, which only the server knows.
void RecruitingDialog::greet() {
    page_.fill({});
    list_->setItems({});
    if (talks_ == GREETS || server().awaits(shop_.messages.list)) return;
    talks_ = GREETS;
    const auto button = [this](int draws, std::string_view label) -> CityPublicDialongButtonItemVo {
        const int price = shop_.ingots(draws);
        const bool isPaid = draws == 1 && price == 0;
        const auto call = [this, draws] {
            tweenEff([this, draws] {
                talks_ = NOBODY;
                order(draws);
            });
        };
        return {.butType = Language::msg(label),
                .butCallBack = call,
                .topLabeText = isPaid ? "" : std::to_string(shop_.price(draws)),
                .topImgTexture = UIAssets::getTexture("money"),
                .isShine = UserInfoModel::money >= price,
                .name = draws == 1 ? "money_but" : "ten_money_but"};
    };
    setTypeAndShow(*container_, page(),
                   {button(RecruitingShop::DRAWS, shop_.texts.tenDraws), button(1, shop_.texts.draw)});
    tips_.showPending();
}

void RecruitingDialog::welcomeBack() {
    if (std::exchange(talks_, NOBODY) == NOBODY) return;
    removeDialong();
    for (const auto& widget : page()) widget->visible = true;
    showDraws();
}

// ---- one that was drawn

// The house makes room for it.
void RecruitingDialog::reveal(int offer, int type) {
    closeReveal();
    const bool hasCurtain = DrawReveal::hasCurtain(shop_);
    reveal_ = hasCurtain ? addFrame(nullptr, "EffectContainer") : container_->add<kit::Sprite>();
    container_->visible = upLvBut_container->visible = !hasCurtain;
    reveal_->add<DrawReveal>(shop_, type,
                             DrawReveal::Answers{.leave = [this] { closeReveal(); },
                                                 .again = [this] { order(1); },
                                                 .take =
                                                     [this, offer, type] {
                                                         closeReveal();
                                                         Recruiting::take(shop_, offer, type);
                                                     }});
}

void RecruitingDialog::closeReveal() {
    if (!reveal_) return;
    reveal_->removeFromParent();
    reveal_.reset();
    container_->visible = upLvBut_container->visible = true;
}

}  // namespace game
