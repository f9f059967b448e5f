#include "features/people/Letter.h"

#include <algorithm>

#include "features/people/FriendsCommand.h"
#include "game/core/CClog.h"
#include "game/core/Prompts.h"
#include "game/core/ServerClock.h"
#include "game/model/FriendsModel.h"
#include "game/rules/Language.h"
#include "game/rules/TimeLength.h"
#include "game/session/NoneOf.h"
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

void Letter::openBox() {
    openDialog(ID);
    tellDialog<Letter>([](Letter& dialog) { dialog.choose(INBOX); });
}

void Letter::openNews() {
    openBox();
    tellDialog<Letter>([](Letter& dialog) { dialog.looksForNews_ = true; });
}

void Letter::update(const Value& whom) {
    if (whom.has("recipient")) write(whom["recipient"].text());
}

void Letter::construct() {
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
        field(name)->setAllowed(withoutBlanks);
    }
    field("words")->setSeveralLines(true);
    sheet_.on("box", [this](int tab) { choose(static_cast<Tab>(tab)); });
    sheet_.on("back", [this] {
        openDialog("Friends");
        onClose();
    });
    sheet_.on("delete", [this] { removeOne(); });
    sheet_.on("deleteAll", [this] { removeAll(); });
    sheet_.on("reply", [this] { write(letters_->selectedItem() ? letters_->selectedItem()->sender : std::string()); });
    sheet_.on("take", [this] {
        server().ask(NET_COMM_MAIL_ATTACHMENT_RECEIVE, {std::exchange(takeable_, 0)});
        showWords();
    });
    sheet_.on("friends", [this] { pickFriend(); });
    sheet_.on("send", [this] {
        LetterCommand::send(field("recipient")->text(), field("headline")->text(), field("words")->text());
    });
    showWords();
}

void Letter::choose(Tab tab) {
    tab_ = tab, takeable_ = 0;
    looksForNews_ = false;
    content_.clear();
    if (tab != WRITING) LetterCommand::askFor(tab == SYSTEM ? LetterCommand::OF_SERVER : LetterCommand::OF_PLAYERS);
    refresh();
}

void Letter::write(const std::string& recipient) {
    choose(WRITING);
    field("recipient")->setText(recipient);
}

// The letter that the player reads stays chosen.
void Letter::refresh() {
    const auto& all = LetterCommand::letters;
    letters_->renewItems(all, [](const LetterVo& one, const LetterVo& other) { return one.mailid == other.mailid; });
    showWords();
    const bool isTold = !server().awaits(NET_COMM_MAIL_INFO);
    if (looksForNews_ && isTold && std::ranges::all_of(all, &LetterVo::isRead)) choose(SYSTEM);
}

bool Letter::reads(int mailid) const {
    const LetterVo* chosen = letters_->selectedItem();
    return chosen && chosen->mailid == mailid;
}

void Letter::showContent(int mailid, const std::string& content) {
    if (!reads(mailid)) return;
    content_ = Language::msg("letter_lbl_6") + content;
    takeable_ = LetterCommand::withGift.contains(mailid) ? mailid : 0;
    showWords();
}

void Letter::showGifts(int mailid, const std::string& gifts) {
    if (!reads(mailid)) return;
    content_ += "\n\n" + Language::msg("letter_gifts", gifts);
    showWords();
}

void Letter::showWords() {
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

void Letter::removeOne() {
    const int index = letters_->selected();
    if (index < 0) return;
    if (!LetterCommand::withGift.contains(letters_->selectedItem()->mailid)) return remove(index);
    const auto agreed = scope().guard([this, id = letters_->selectedItem()->mailid] {
        if (reads(id)) remove(letters_->selected());
    });
    GlobalAlert::show(Language::msg("letter_gift_lost"), {}, agreed, [] {});
}

void Letter::remove(int index) {
    content_.clear(), takeable_ = 0;
    LetterCommand::remove({letters_->selectedItem()->mailid});
    letters_->setItems(LetterCommand::letters);
    letters_->select(std::min(index, letters_->size() - 1));  // and is read
    showWords();
}

void Letter::removeAll() {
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

void Letter::pickFriend() {
    if (FriendsModel::friends.all.empty()) return;
    openDialog(std::make_shared<RecipientsPanel>(
        scope().guard([this](const std::string& nickname) { field("recipient")->setText(nickname); })));
}

void Letter::emptyForm() {
    for (const char* name : {"recipient", "headline", "words"}) field(name)->setText("");
}

void Letter::onClose() {
    sendNotification("OPERATOR_HIDE_MAIL_INFO");
    sendNotification("OPERATOP_CHECK_TEAMINFONOTIFICATION");
    SheetDialog::onClose();
}

}  // namespace game
