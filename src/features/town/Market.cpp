#include "features/town/Market.h"

#include <algorithm>

#include "game/core/ServerClock.h"
#include "game/net/Comm.h"
#include "game/rules/Language.h"
#include "game/rules/TimeLength.h"
#include "game/session/NoneOf.h"

namespace game {
namespace {

constexpr int ON_ONE_PAGE = 4;

std::vector<Value> newestFirst(const Value& offers) {
    std::vector<Value> sorted = offers.items();
    std::ranges::stable_sort(sorted, std::greater(), [](const Value& offer) { return offer["stime"].integer(); });
    return sorted;
}

}  // namespace

void Market::construct() {
    lay();
    sheet_.on("tabs", [this](int tab) { choose(static_cast<Tab>(tab)); });
    sheet_.on("previous", [this] { turn(-1); });
    sheet_.on("next", [this] { turn(1); });
    sheet_.on("row", [this](int row) { open(Value(shown()[row]), tab_ == OWN); });
    sheet_.on("deal", [this](int row) { deal(Value(shown()[row]), tab_ == OWN); });
    choose(ALL, page_);
}

// Whoever was sent away by something else finds it as if he had closed it.
void Market::onOpen() {
    if (constructed()) choose(ALL, page_);
}

void Market::choose(Tab tab, int page) {
    tab_ = tab;
    sheet_.change({{"tab", static_cast<int>(tab)}});
    if (tab == OFFER) return offer();
    ownPage_ = 0;
    showRows();
    tab == ALL ? askForPage(page) : askForOwn();
}

void Market::askForPage(int page) {
    server().fetch(kind_.pageMessage, {page, ON_ONE_PAGE});
}

void Market::askForOwn() {
    server().fetch(kind_.ownMessage);
}

void Market::refresh() {
    if (tab_ == OFFER) return offer();
    if (tab_ == OWN) return askForOwn();
    askForPage(kind_.returnsToFirstPage ? 1 : page_);
}

void Market::askAnew(bool forOwn) {
    if (forOwn) askForOwn();
    askForPage(page_);
    showGoods();
}

void Market::showPage(const Value& reply) {
    page_ = reply["page"].integer(), total_ = reply["total"].integer();
    if (total_ > 0 && page_ > total_) return askForPage(total_);  // its last offer is gone
    all_ = newestFirst(reply["arr"]);
    if (tab_ == ALL) showRows();
}

void Market::showOwn(const Value& reply) {
    own_ = newestFirst(reply["arr"]);
    ownPage_ = std::min(ownPage_, pagesOfOwn() - 1);
    if (tab_ == OWN) showRows();
}

int Market::pagesOfOwn() const {
    return std::max(1, (static_cast<int>(own_.size()) + kind_.ownOnOnePage - 1) / kind_.ownOnOnePage);
}

std::span<const Value> Market::shown() const {
    const std::span<const Value> offers = tab_ == OWN ? own_ : all_;
    const int from = tab_ == OWN ? ownPage_ * kind_.ownOnOnePage : 0,
              most = tab_ == OWN ? kind_.ownOnOnePage : ON_ONE_PAGE;
    return offers.subspan(from, std::min<std::size_t>(most, offers.size() - from));
}

Value Market::wordsOf(const Value& offer, bool isOwn) const {
    Value words = describe(offer);
    words.set("price", Language::msg("town_lbl_money", words["money"].text()));
    words.set("tradeid", offer["tradeid"].asText());
    words.set("deal", Language::msg(isOwn ? "town_btn_cancel" : kind_.dealLabel));
    words.set("isOwn", isOwn);
    words.set("mayDeal", isOwn || offer["isself"].integer() != 1);
    return words;
}

void Market::showRows() {
    Value rows = Value::list();
    const bool isOwn = tab_ == OWN;
    for (const Value& offer : shown()) rows.add(wordsOf(offer, isOwn));
    sheet_.change({{"sells", tab_ == OFFER},
                   {"none", tab_ == OFFER ? std::string()
                                          : noneOf(shown(), isOwn ? kind_.ownMessage : kind_.pageMessage,
                                                   isOwn ? "market_none_own" : "market_none")},
                   {"rows", rows},
                   {"last", Language::msg(isOwn ? "town_btn_resTrade_cancel" : kind_.dealHead)}});
    showNumber();
}

void Market::showNumber() {
    int page = total_ == 0 ? 0 : page_, pages = total_;
    if (tab_ == OWN) page = ownPage_ + 1, pages = pagesOfOwn();
    if (tab_ == OFFER) page = goods_->page() + 1, pages = goods_->pages();
    const bool hasPages = tab_ != OWN || kind_.countsOnePage || pages > 1;
    sheet_.change({{"page", std::to_string(page) + "/" + std::to_string(pages)}, {"hasPages", hasPages}});
}

void Market::turn(int pages) {
    if (tab_ == ALL) {
        if (const int page = page_ + pages; page > 0 && page <= total_) askForPage(page);
    } else if (tab_ == OWN) {
        ownPage_ = std::clamp(ownPage_ + pages, 0, pagesOfOwn() - 1);
        showRows();
    } else {
        goods_->turnTo(goods_->page() + pages, 0);
        showNumber();
    }
}

// ---- one offer

void OfferDialog::construct() {
    constexpr int STAYS = 48 * 3600, SECOND = 1000;
    lay();
    sheet_.fill(market_.wordsOf(offer_, isOwn_));
    sheet_.on("deal", [this] { market_.deal(offer_, isOwn_); });
    timeNum_ = STAYS - ServerClock::now() / SECOND + offer_["stime"].real();
    showTime();
    if (timeNum_ <= 0) return;
    kit::Scheduler::current().every(scope(), SECOND, [this] {
        if (timeNum_ < 0) return onClose();
        --timeNum_;
        showTime();
    });
}

void OfferDialog::showTime() {
    sheet_.change({{"left", TimeLength::getLen(static_cast<int>(std::max(timeNum_, 0.0)))}});
}

}  // namespace game
