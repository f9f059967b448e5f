#include <algorithm>
#include <tuple>

#include "features/people/LetterCommand.h"
#include "game/core/CClog.h"
#include "game/core/CommonFunctions.h"
#include "game/core/MenuType.h"
#include "game/core/Notifications.h"
#include "game/core/Prompts.h"
#include "game/core/ServerClock.h"
#include "game/model/FriendsModel.h"
#include "game/model/Gains.h"
#include "game/model/UserInfoModel.h"
#include "game/net/Comm.h"
#include "game/rules/Language.h"
#include "game/rules/TimeLength.h"
#include "game/session/NoneOf.h"
#include "game/session/Say.h"
#include "game/sheets/SheetDialog.h"
#include "game/view/Registry.h"
#include "kit/base/Utf8.h"
#include "kit/controls/TextInput.h"

namespace game {
namespace {

Value rowOf(const LetterVo& letter) {
    const double moment = TimeLength::trans2ServerTime(letter.mail_time, ServerClock::zone()) * 1000;
    return Value{{"from", Language::msg("letter_lbl_1") + letter.sender},
                 {"title", letter.title},
                 {"date", TimeLength::getMonthAndDay(moment)},
                 {"isNew", !letter.isRead}};
}

// The player's friends, of whom one shall get the letter.
class RecipientsPanel : public SheetDialog {
public:
    using Chosen = std::function<void(const std::string& nickname)>;
    explicit RecipientsPanel(Chosen chosen)
        : SheetDialog("RecipientsPanel", "people/recipients"), chosen_(std::move(chosen)) {}

protected:
    void construct() override {
        lay();
        const auto friends = sheet_.list<FriendsVo>("friends", [](const FriendsVo& one) {
            return Value{{"name", one.nickname}};
        });
        friends->setItems(FriendsModel::friends.all);
        friends->onTap([this](const FriendsVo& one) {
            chosen_(one.nickname);
            onClose();
        });
    }

private:
    Chosen chosen_;
};

}  // namespace

// The player's letters, those of the server, and a form for a new one, which keeps its words while the tabs change.
class Letter : public SheetDialog {
public:
    static constexpr std::string_view ID = "Letter";

    Letter() : SheetDialog(ID, "people/letters") {}

    // A form for a "recipient", or the "box" with the letters of players: "new", to look there for what has come.
    void update(const Value& wish) override {
        if (wish.isNull() && tab_ != WRITING) return LetterCommand::ask();
        if (wish.has("recipient")) write(wish["recipient"].text());
        if (!wish.has("box")) return;
        choose(INBOX);
        looksForNews_ = wish["box"].text() == "new";
    }

    // The letter that the player reads stays chosen.
    void refresh() {  // the list has changed
        const auto& all = LetterCommand::letters;
        letters_->renewItems(all,
                             [](const LetterVo& one, const LetterVo& other) { return one.mailid == other.mailid; });
        showWords();
        const bool isTold = !server().awaits(NET_COMM_MAIL_INFO);
        if (!isTold || !std::exchange(looksForNews_, false)) return;
        if (std::ranges::all_of(all, &LetterVo::isRead)) choose(SYSTEM);
    }

    void showContent(int mailid, const std::string& content) {
        if (!reads(mailid)) return;
        content_ = Language::msg("letter_lbl_6") + content;
        takeable_ = LetterCommand::withGift.contains(mailid) ? mailid : 0;
        showWords();
    }

    void showGifts(int mailid, const std::string& gifts) {  // they were taken
        if (!reads(mailid)) return;
        content_ += "\n\n" + Language::msg("letter_gifts", gifts);
        showWords();
    }

    void emptyForm() {
        for (const char* name : {"recipient", "headline", "words"}) field(name)->setText("");
    }

    bool leave() override {
        openDialog("Friends");
        onClose();
        return true;
    }

    void onClose() override {
        sendNotification("OPERATOR_HIDE_MAIL_INFO");
        sendNotification("OPERATOP_CHECK_TEAMINFONOTIFICATION");
        SheetDialog::onClose();
    }

protected:
    void construct() override {
        constexpr std::size_t LONGEST_RECIPIENT = 15, LONGEST_TITLE = 12, LONGEST_LETTER = 108;
        CClog("letter", "LetterMediator", "LetterMediator create");
        lay();
        letters_ = sheet_.list<LetterVo>("letters", rowOf);
        letters_->onChoose([this](const LetterVo& letter) {
            content_.clear(), takeable_ = 0;
            LetterCommand::read(letter.mailid);
            refresh();
        });
        for (const auto& [name, longest] :
             {std::pair{"recipient", LONGEST_RECIPIENT}, {"headline", LONGEST_TITLE}, {"words", LONGEST_LETTER}}) {
            field(name)->setLongest(longest);
            field(name)->setAllowed([](std::string_view text) { return kit::replaced(std::string(text), " ", ""); });
        }
        field("words")->setSeveralLines(true);
        sheet_.on("box", [this](int tab) { choose(static_cast<Tab>(tab)); });
        sheet_.on("back", [this] { leave(); });
        sheet_.on("delete", [this] { removeOne(); });
        sheet_.on("deleteAll", [this] { removeAll(); });
        sheet_.on("reply",
                  [this] { write(letters_->selectedItem() ? letters_->selectedItem()->sender : std::string()); });
        sheet_.on("take", [this] {
            server().ask(NET_COMM_MAIL_ATTACHMENT_RECEIVE, {std::exchange(takeable_, 0)});
            showWords();
        });
        sheet_.on("friends", [this] { pickFriend(); });
        sheet_.on("send", [this] {
            LetterCommand::send(field("recipient")->text(), field("headline")->text(), field("words")->text());
        });
        hear(notify::CAME_BACK, [this](const Notification&) {  // whether its gift was taken only the server knows
            if (const LetterVo* letter = letters_->selectedItem()) LetterCommand::read(letter->mailid);
        });
        showWords();
    }

private:
    enum Tab { INBOX, SYSTEM, WRITING };

    void choose(Tab tab) {
        tab_ = tab, takeable_ = 0;
        looksForNews_ = false;
        content_.clear();
        if (tab != WRITING) LetterCommand::askFor(tab == SYSTEM ? LetterCommand::OF_SERVER : LetterCommand::OF_PLAYERS);
        refresh();
    }

    void write(const std::string& recipient) {
        choose(WRITING);
        field("recipient")->setText(recipient);
    }

    void removeOne() {
        const int index = letters_->selected();
        if (index < 0) return;
        if (!LetterCommand::withGift.contains(letters_->selectedItem()->mailid)) return remove(index);
        const auto agreed = scope().guard([this, id = letters_->selectedItem()->mailid] {
            if (reads(id)) remove(letters_->selected());
        });
        GlobalAlert::show(Language::msg("letter_gift_lost"), {}, agreed, [] {});
    }

    void remove(int index) {
        content_.clear(), takeable_ = 0;
        LetterCommand::remove({letters_->selectedItem()->mailid});
        letters_->setItems(LetterCommand::letters);
        letters_->select(std::min(index, letters_->size() - 1));  // and is read
        showWords();
    }

    void removeAll() {
        std::vector<int> ids;
        for (const LetterVo& letter : LetterCommand::letters) ids.push_back(letter.mailid);
        const auto removeThem = scope().guard([this, ids] {
            LetterCommand::remove(ids);
            content_.clear(), takeable_ = 0;
            refresh();
        });
        const auto& all = LetterCommand::letters;
        const bool isAllRead = std::ranges::all_of(all, &LetterVo::isRead);
        const auto hasGift = [](const LetterVo& letter) { return LetterCommand::withGift.contains(letter.mailid); };
        if (isAllRead && std::ranges::none_of(all, hasGift)) return removeThem();
        GlobalAlert::show(Language::msg(isAllRead ? "letter_gift_lost" : "letter_message_6"), {}, removeThem, [] {});
    }

    void pickFriend() {
        if (FriendsModel::friends.all.empty()) return;
        openDialog(std::make_shared<RecipientsPanel>(
            scope().guard([this](const std::string& nickname) { field("recipient")->setText(nickname); })));
    }

    void showWords() {
        const LetterVo* chosen = letters_->selectedItem();
        sheet_.fill({{"box", static_cast<int>(tab_)},
                     {"isReading", tab_ != WRITING},
                     {"hasLetters", letters_->size() > 0},
                     {"none", noneOf(LetterCommand::letters, NET_COMM_MAIL_INFO, "letter_message_8")},
                     {"sender", chosen ? chosen->sender : ""},
                     {"title", chosen ? chosen->title : ""},
                     {"content", content_},
                     {"mayReply", tab_ == INBOX && takeable_ == 0},
                     {"mayTake", takeable_ != 0}});
    }

    bool reads(int mailid) const {  // that letter is open
        const LetterVo* chosen = letters_->selectedItem();
        return chosen && chosen->mailid == mailid;
    }

    std::shared_ptr<kit::TextInput> field(std::string_view name) const { return sheet_.find<kit::TextInput>(name); }

    Tab tab_ = INBOX;
    std::shared_ptr<kit::ListOf<LetterVo>> letters_;
    std::string content_;
    int takeable_ = 0;  // the letter that holds something; 0: none
    bool looksForNews_ = false;
};

namespace {

constexpr int MOST = 99, FIRST_PAGE_OF_LETTERS = 1;

std::string written(const std::string& text, int box) {
    return box == LetterCommand::OF_PLAYERS ? CommonFunctions::plain(text) : text;
}

void listed(const Value& reply) {
    const int box = reply["type"].integer();
    CClog("letter", "LetterCommand", box == LetterCommand::OF_PLAYERS ? "玩家邮件共{0}封" : "系统邮件共{0}封",
          reply["num"].integer());
    if (box != LetterCommand::box) return;  // the player has opened the other one meanwhile
    std::vector<LetterVo>& letters = LetterCommand::letters;
    letters.clear();
    for (const Value& one : reply["arr"].items())
        letters.push_back({.mailid = one["mailid"].integer(),
                           .mail_time = one["mail_time"].integer(),
                           .isRead = one["status"].integer() != 0,
                           .title = written(one["title"].text(), box),
                           .sender = one["sender"].text()});
    std::ranges::stable_sort(letters, {},
                             [](const LetterVo& one) { return std::tuple(one.isRead, -std::int64_t{one.mail_time}); });
    tellDialog<Letter>(&Letter::refresh);
}

std::vector<Gain> enclosed(const Value& reply) {
    std::vector<Gain> gains;
    const auto add = [&](const char* list, Gain::What what, const char* id, const char* type) {
        for (const Value& one : reply[list].items())
            gains.push_back({.what = what,
                             .type = one[type].integer(),
                             .count = what == Gain::ITEM ? one["pnum"].integer() : 1,
                             .id = one[id].integer()});
    };
    add("itemArr", Gain::ITEM, "", "ptype");
    add("equipArr", Gain::EQUIPMENT, "equipid", "equip_type");
    add("horseArr", Gain::HORSE, "horseid", "horse_type");
    add("petArr", Gain::PET, "petid", "pet_type");
    add("skillArr", Gain::SKILL, "skillid", "skill_type");
    return gains;
}

void take(const Value& reply) {
    const std::string gifts = grant(enclosed(reply));
    const int mailid = server().question()[0].integer();
    LetterCommand::withGift.erase(mailid);
    if (!reply["genArr"].items().empty()) server().ask(NET_COMM_WINE_GENERAL_INFO);
    GlobalMessage::showMsg("附件获取成功");
    if (!gifts.empty()) tellDialog<Letter>([=](Letter& dialog) { dialog.showGifts(mailid, gifts); });
}

const std::vector<ReplyRow> OF_LETTERS = {
    {.id = NET_COMM_MAIL_SEND,
     .said = "letter_message_0",
     .then = [](const Value&) { tellDialog<Letter>(&Letter::emptyForm); }},
    {.id = NET_COMM_MAIL_DEL, .said = "letter_message_4", .refusals = {{ReplyRow::OTHERS, "letter_message_5"}}},
    {.id = NET_COMM_MAIL_ATTACHMENT_RECEIVE, .change = take},
};

}  // namespace

LetterCommand::LetterCommand() {
    on(NET_COMM_MAIL_INFO, listed);
    on(NET_COMM_MAIL_RECV, [](const Value&) {
        sendNotification(notify::OPERATOR_BTN_EFFECT, MenuType::FRIENDS);
        sendNotification("OPERATOR_SHOW_MAIL_INFO");
    });
    hear(OF_LETTERS);
}

void LetterCommand::askFor(Box wanted) {
    box = wanted;
    letters.clear();
    ask();
}

void LetterCommand::ask() {
    server().fetch(NET_COMM_MAIL_INFO, {static_cast<int>(box), MOST, FIRST_PAGE_OF_LETTERS});
}

void LetterCommand::read(int mailid) {
    for (LetterVo& letter : letters)
        if (letter.mailid == mailid) letter.isRead = true;
    server().ask(NET_COMM_MAIL_READ, {mailid}, [mailid, from = box](const Value& reply) {
        const bool isMore =
            reply["gen_num"].integer() > 0 || reply["horse_num"].integer() > 0 || reply["num"].integer() > 0;
        if (isMore && reply["received"].integer() == 0)
            withGift.insert(mailid);
        else
            withGift.erase(mailid);
        const std::string content = written(reply["content"].text(), from);
        tellDialog<Letter>([mailid, content](Letter& dialog) { dialog.showContent(mailid, content); });
    });
}

void LetterCommand::remove(const std::vector<int>& mailids) {
    Value list = Value::list();
    for (const int id : mailids) list.add(id);
    std::erase_if(letters, [&](const LetterVo& letter) { return std::ranges::count(mailids, letter.mailid) > 0; });
    server().ask(NET_COMM_MAIL_DEL, {list});
}

std::string_view LetterCommand::whyNot(std::string_view recipient, std::string_view title, std::string_view words) {
    if (recipient.empty()) return "letter_message_1";
    if (recipient == UserInfoModel::strNickName) return "letter_message_7";
    if (title.empty()) return "letter_message_2";
    return words.empty() ? "letter_message_3" : "";
}

void LetterCommand::send(const std::string& recipient, const std::string& title, const std::string& words) {
    if (const std::string_view refusal = whyNot(recipient, title, words); !refusal.empty()) return say(refusal);
    server().ask(NET_COMM_MAIL_SEND, {recipient, title, words});
}

void enterLetters(Registry& game) {
    game.command<LetterCommand>(LetterCommand::LETTER_COMMAND);
    game.dialog<Letter>();
    game.menu(MenuType::MAILINFO, [](const Notification&) { openDialog(Letter::ID, {{"box", "new"}}); });
    game.onReset(LetterCommand::clear);
}

}  // namespace game
