#pragma once

#include <vector>

#include "game/sheets/SheetDialog.h"

namespace game {

// What the two markets of the town share: all offers in pages of the server, those of the player, and what he may offer
// himself. It remembers its page for as long as an account plays.
class Market : public SheetDialog {
public:
    void onOpen() override;

    void askForPage() { askForPage(page_); }
    void askForPage(int page);
    void askForOwn();
    void showPage(const Value& reply);
    void showOwn(const Value& reply);
    void refresh();  // something of the player's was sold

protected:
    struct Kind {
        std::string_view id, sheet;
        int pageMessage, ownMessage;
        int ownOnOnePage;
        bool countsOnePage;                                  // of the player's own; else it shows no number
        bool returnsToFirstPage;                             // after a sale
        std::string_view dealHead, dealLabel, withdrawHead;  // texts
    };
    enum Tab { ALL, OWN, OFFER };

    explicit Market(const Kind& kind);

    void construct() override;
    void choose(Tab tab);
    void showRows();
    void showNumber();
    Tab tab() const { return tab_; }

    virtual void layOwnGoods() {}
    virtual Value wordsOf(const Value& offer) const = 0;
    virtual void open(const Value& offer, bool isOwn) = 0;
    virtual void deal(const Value& offer) = 0;
    virtual void withdraw(const Value& offer) = 0;
    virtual void offer() = 0;          // the third tab was chosen
    virtual void turnOwnGoods(int) {}  // pages to go
    virtual std::string pageOfOwnGoods() const { return {}; }
    static std::string pageNumber(int page, int pages);

private:
    void begin();  // on the first tab, with the page that was seen last
    const std::vector<Value>& offers() const { return tab_ == OWN ? own_ : all_; }
    int pagesOfOwn() const;
    const Value* at(int row) const;
    void turn(int pages);

    const Kind& kind_;
    Tab tab_ = ALL;
    int page_ = 1, total_ = 1;  // as the server counts
    int ownPage_ = 0;
    std::vector<Value> all_, own_;
};

// One offer, or order. Its time runs out while the player looks at it.
class OfferDialog : public SheetDialog {
public:
    using SheetDialog::SheetDialog;

protected:
    void countDown(double postedAt);  // seconds of the server's clock

private:
    void showTime();

    double timeNum_ = 0;
};

// Closes the dialog that the deal was made in, if there is one.
void endDeal(const std::weak_ptr<Dialog>& from);
// … once the player has agreed.
void confirmDeal(const std::string& question, std::function<void()> deed, const std::shared_ptr<Dialog>& from);

}  // namespace game
