#include <algorithm>

#include "game/core/CommonFunctions.h"
#include "game/model/UserInfoModel.h"
#include "game/net/Comm.h"
#include "game/rules/Ini_Rules.h"
#include "game/rules/Language.h"
#include "game/session/Challenge.h"
#include "game/session/NoneOf.h"
#include "game/sheets/SheetDialog.h"
#include "game/view/Registry.h"

namespace game {
namespace {

using Me = UserInfoModel;

constexpr int TOURNAMENT = 2;

struct Ranking {
    int message;
    bool isPaged;
    std::string_view column, tip;
    int* place;  // of the player himself
    Value (*value)();
};
const Ranking RANKINGS[] = {
    {NET_COMM_USER_REPUTE_RANK, true, "rank_lbl_4", "rank_tips_1", &Me::reputeRank, [] { return Value(Me::repute); }},
    {NET_COMM_BATTLE_RANK, true, "rank_lbl_5", "rank_tips_2", &Me::battleRank, [] { return Value(Me::battle()); }},
    {NET_COMM_BATTLERACE_RANK, false, "rank_label_4", "rank_tips_3", &Me::completeRank,
     [] { return Value(Me::completeScore); }},
    {NET_COMM_USER_SCORE_RANK, true, "rank_label_5", "rank_tips_4", &Me::scoreRank, [] { return Value(Me::score); }},
};

// Each ranking has one of them.
std::string rowValue(const Value& row) {
    for (const char* field : {"repute", "battle", "score"})
        if (row[field].real() != 0) return row[field].asText();
    return "";
}

Value rankWords(const Value& row) {
    constexpr int MEDALS = 3;
    const int place = row["ranknum"].integer();
    const bool hasMedal = place >= 1 && place <= MEDALS;
    return Value{{"medal", hasMedal ? "RANK:No" + std::to_string(place) : ""},
                 {"place", hasMedal ? "" : std::to_string(place)},
                 {"name", row["nickname"].text()},
                 {"value", rowValue(row)}};
}

Value fact(const std::string& name, const std::string& value) {
    return Value{{"fact", "<font color='caption'>" + name + "</font> " + CommonFunctions::plain(value)}};
}

void askForCard(const std::string& nickname) {
    server().fetch(NET_COMM_USER_GENERAL_ATTR_INFO, {nickname});
}

}  // namespace

// The best of the server in four ways, and the card of the one who is chosen.
class Rank : public SheetDialog {
public:
    static constexpr std::string_view ID = "Rank";

    Rank() : SheetDialog(ID, "people/rank") {}

    void update(const Value&) override { ask(); }
    void showList(int tab, const Value::List& rows);
    void showCard(const Value& card);

protected:
    void construct() override;

private:
    void choose(int tab);
    void ask() const;
    void showWords();
    Value facts() const;

    int tab_ = 0;
    int ownTab_ = -1;    // whose place and value the player reads of himself: they come with a card
    std::string asked_;  // whose card was asked for last
    Value card_;
    std::shared_ptr<kit::ListOf<Value>> rows_;
};

void Rank::construct() {
    lay();
    rows_ = sheet_.list<Value>("rows", rankWords);
    rows_->onChoose([this](const Value& row) {
        if (asked_ == row["nickname"].text()) return;
        asked_ = row["nickname"].text();
        sheet_.find<kit::Button>("fight")->setMeaning(asked_);
        sheet_.change({{"isMyself", asked_ == Me::strNickName}});
        askForCard(asked_);
    });
    sheet_.on("tabs", [this](int tab) { choose(tab); });
    sheet_.on("own", [] { askForCard(Me::strNickName); });
    sheet_.on("fight", [this] {
        if (const Value* row = rows_->selectedItem()) Challenge::attack((*row)["nickname"].text());
    });
    choose(0);
}

void Rank::choose(int tab) {
    if (std::exchange(tab_, tab) != tab) rows_->setItems({});  // those of another ranking
    ask();
    showWords();
}

void Rank::ask() const {
    const Ranking& ranking = RANKINGS[tab_];
    server().fetch(ranking.message, ranking.isPaged ? Value::List{1, 20} : Value::List());
}

void Rank::showList(int tab, const Value::List& rows) {
    if (tab != tab_) return;  // he looks elsewhere by now
    const auto own = std::ranges::find(rows, Me::strNickName, [](const Value& row) { return row["nickname"].text(); });
    const bool isListed = own != rows.end();  // where he stands now: what he knew may be old
    if (isListed || tab_ == TOURNAMENT) *RANKINGS[tab_].place = isListed ? (*own)["ranknum"].integer() : 0;
    if (tab_ == TOURNAMENT) Me::completeScore = isListed ? (*own)["score"].integer() : 0;
    rows_->renewItems(rows, [](const Value& one, const Value& other) { return one["nickname"] == other["nickname"]; });
    if (rows.empty()) {  // he sees himself
        asked_ = Me::strNickName;
        askForCard(asked_);
    } else if (rows_->selected() < 0) {
        asked_.clear();
        rows_->select(0);
    }
    showWords();
}

void Rank::showCard(const Value& card) {
    card_ = card;
    ownTab_ = tab_;
    showWords();
}

// Of the chosen one; until his card has come, of the player.
Value Rank::facts() const {
    const bool isThere = card_.has("nickname");
    const auto& titles = Ini_Rules::ruleTitleVec();
    const int title = std::clamp(Me::getCurrentTitle(), 0, static_cast<int>(titles.size()) - 1);
    return Value::list({isThere ? fact(Language::msg("rank_lbl_6") + ":", card_["nickname"].text())
                                : fact(Language::msg("userinfo_panel_1"), titles[title].strTitle),
                        fact(Language::msg("userinfo_panel_2"), (isThere ? card_["repute"] : Me::repute).asText()),
                        fact(Language::msg("userinfo_panel_11"), card_["battle"].asText())});
}

void Rank::showWords() {
    constexpr std::size_t MOST_GENERALS = 5;
    Value::List generals = card_["arr"].items();
    if (generals.size() > MOST_GENERALS) generals.resize(MOST_GENERALS);
    for (Value& general : generals)
        general = {{"level", "LV " + general["glevel"].asText()},
                   {"name", general["gname"].text()},
                   {"battle", general["battle"].asText()}};
    const Ranking& ranking = RANKINGS[tab_];
    const Ranking* own = ownTab_ < 0 ? nullptr : &RANKINGS[ownTab_];
    sheet_.fill({{"tab", tab_},
                 {"isMyself", asked_ == Me::strNickName},
                 {"column", Language::msg(ranking.column)},
                 {"tip", Language::msg(ranking.tip)},
                 {"place", own ? std::to_string(*own->place) : ""},
                 {"me", own ? Me::strNickName : ""},
                 {"value", own ? own->value().asText() : ""},
                 {"none", noneOf(rows_->items(), ranking.message, "rank_none")},
                 {"facts", facts()},
                 {"generals", generals}});
}

class RankCommand : public Command {
public:
    static constexpr std::string_view RANK_COMMAND = "RANK_COMMAND";

    RankCommand() {
        for (int tab = 0; tab < std::ssize(RANKINGS); ++tab)
            on(RANKINGS[tab].message, [tab](const Value& reply) {
                Value::List rows = reply["arr"].items();
                std::ranges::stable_sort(rows, {}, [](const Value& row) { return row["ranknum"].integer(); });
                tellDialog<Rank>([tab, rows](Rank& dialog) { dialog.showList(tab, rows); });
            });
        on(NET_COMM_USER_GENERAL_ATTR_INFO,
           [](const Value& card) { tellDialog<Rank>([card](Rank& dialog) { dialog.showCard(card); }); });
    }
};

void enterRank(Registry& game) {
    game.command<RankCommand>(RankCommand::RANK_COMMAND);
    game.dialog<Rank>();
}

}  // namespace game
