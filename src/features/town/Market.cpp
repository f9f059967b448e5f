#include "features/town/Market.h"

#include <algorithm>
#include <cmath>

#include "game/core/Prompts.h"
#include "game/core/ServerClock.h"
#include "game/net/Comm.h"
#include "game/rules/Language.h"
#include "game/rules/TimeLength.h"

namespace game {
namespace {

constexpr int ON_ONE_PAGE = 4;

std::vector<Value> newestFirst(const Value& offers) {
    std::vector<Value> sorted(offers.items().begin(), offers.items().end());
    std::stable_sort(sorted.begin(), sorted.end(), [](const Value& one, const Value& other) {
        return one["stime"].integer() > other["stime"].integer();
    });
    return sorted;
}

}  // namespace

std::string Market::pageNumber(int page, int pages) {
    return std::to_string(page) + "/" + std::to_string(pages);
}

Market::Market(const Kind& kind) : SheetDialog(kind.id, std::string(kind.sheet)), kind_(kind) {}

void Market::construct() {
    lay();
    layOwnGoods();
    sheet_.on("tabs", [this](int tab) { choose(static_cast<Tab>(tab)); });
    sheet_.on("previous", [this] { turn(-1); });
    sheet_.on("next", [this] { turn(1); });
    sheet_.on("row", [this](int row) {
        if (const Value* offer = at(row)) open(Value(*offer), tab_ == OWN);
    });
    sheet_.on("deal", [this](int row) {
        if (const Value* offer = at(row)) tab_ == OWN ? withdraw(Value(*offer)) : deal(Value(*offer));
    });
    begin();
}

// Whoever was sent away by something else finds it as if he had closed it.
void Market::onOpen() {
    if (constructed()) begin();
}

void Market::begin() {
    tab_ = ALL;
    sheet_.change({{"tab", static_cast<int>(ALL)}});
    showRows();
    askForPage();
}

void Market::choose(Tab tab) {
    tab_ = tab;
    sheet_.change({{"tab", static_cast<int>(tab)}});
    if (tab == OFFER) return offer();
    ownPage_ = 0;
    showRows();
    tab == ALL ? askForPage(1) : askForOwn();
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
    kind_.returnsToFirstPage ? askForPage(1) : askForPage();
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

void Market::showRows() {
    const bool isOwn = tab_ == OWN;
    const std::size_t from = isOwn ? static_cast<std::size_t>(ownPage_ * kind_.ownOnOnePage) : 0,
                      most = static_cast<std::size_t>(isOwn ? kind_.ownOnOnePage : ON_ONE_PAGE);
    Value rows = Value::list();
    for (std::size_t i = from; i < std::min(offers().size(), from + most); ++i) {
        Value words = wordsOf(offers()[i]);
        words.set("tradeid", offers()[i]["tradeid"].asText());
        words.set("deal", Language::msg(isOwn ? "town_btn_cancel" : kind_.dealLabel));
        words.set("isOwn", isOwn);
        words.set("mayDeal", isOwn || offers()[i]["isself"].integer() != 1);
        rows.add(std::move(words));
    }
    sheet_.change({{"sells", tab_ == OFFER},
                   {"rows", rows},
                   {"last", Language::msg(isOwn ? kind_.withdrawHead : kind_.dealHead)}});
    showNumber();
}

void Market::showNumber() {
    std::string page = total_ == 0 ? "0/0" : pageNumber(page_, total_);
    if (tab_ == OWN) page = pageNumber(ownPage_ + 1, pagesOfOwn());
    if (tab_ == OFFER) page = pageOfOwnGoods();
    const bool hasPages = tab_ != OWN || kind_.countsOnePage || pagesOfOwn() > 1;
    sheet_.change({{"page", page}, {"hasPages", hasPages}});
}

int Market::pagesOfOwn() const {
    const int size = static_cast<int>(own_.size());
    return std::max(1, (size + kind_.ownOnOnePage - 1) / kind_.ownOnOnePage);
}

const Value* Market::at(int row) const {
    const auto index = static_cast<std::size_t>(row + (tab_ == OWN ? ownPage_ * kind_.ownOnOnePage : 0));
    return index < offers().size() ? &offers()[index] : nullptr;
}

void Market::turn(int pages) {
    if (tab_ == ALL) {
        if (const int page = page_ + pages; page > 0 && page <= total_) askForPage(page);
        return;
    }
    if (tab_ == OFFER) {
        turnOwnGoods(pages);
        return showNumber();
    }
    ownPage_ = std::clamp(ownPage_ + pages, 0, pagesOfOwn() - 1);
    showRows();
}

// ---- one offer

void OfferDialog::countDown(double postedAt) {
    constexpr int STAYS = 48 * 3600, SECOND = 1000;
    timeNum_ = STAYS - ServerClock::now() / SECOND + postedAt;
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

void endDeal(const std::weak_ptr<Dialog>& from) {
    if (const auto dialog = from.lock(); dialog && dialog->constructed()) dialog->onClose();
}

void confirmDeal(const std::string& question, std::function<void()> deed, const std::shared_ptr<Dialog>& from) {
    const auto agreed = [deed = std::move(deed), from = std::weak_ptr(from)] {
        deed();
        endDeal(from);
    };
    GlobalAlert::show(question, Language::msg("Prompt"), agreed, [] {});
}

}  // namespace game
