#include <algorithm>
#include <ranges>

#include "game/core/CClog.h"
#include "game/core/CommonFunctions.h"
#include "game/core/MenuType.h"
#include "game/model/FriendsModel.h"
#include "game/model/UserInfoModel.h"
#include "game/rules/Ini_Rules.h"
#include "game/rules/Language.h"
#include "game/session/NoneOf.h"
#include "game/session/Replies.h"
#include "game/session/Say.h"
#include "game/sheets/Portrait.h"
#include "game/sheets/SheetDialog.h"
#include "game/view/Registry.h"
#include "game/widgets/NPCTextureTool.h"
#include "kit/base/Utf8.h"
#include "kit/controls/TextInput.h"

namespace game {
namespace {

constexpr int LISTS[] = {NET_COMM_FRIEND_USER_INFO, NET_COMM_NEARBY_USER, NET_COMM_BLACK_USER_INFO};  // by tab
constexpr int ON_ONE_PAGE = 5;
constexpr int LONGEST_NAME = 12;

std::string inGrey(std::string_view key, const std::string& text) {
    return "<font color='caption'>" + Language::msg(key) + "</font>" + CommonFunctions::plain(text);
}

std::string titleAt(int index) {
    const auto& titles = Ini_Rules::ruleTitleVec();
    return titles[static_cast<std::size_t>(std::clamp(index, 0, static_cast<int>(titles.size()) - 1))].strTitle;
}

// A search tells the place in the table, lists one more.
std::string titleOf(const FriendsVo& player, bool isFound) {
    constexpr int HIGHEST = 65;
    return titleAt(isFound ? player.level : std::clamp(player.level, 1, HIGHEST) - 1);
}

}  // namespace

// Who is a friend, who is blocked, who is near. The lists follow the server whether the dialog is open or not.
class FriendsCommand : public ReplyCommand {
public:
    static constexpr std::string_view FRIENDS_COMMAND = "FRIENDS_COMMAND";

    FriendsCommand();

    static void askFor(int list) {  // the message of friends, blocked or nearby players
        constexpr int FIRST_PAGE = 1, ON_IT = 30;
        const Value::List page = {FIRST_PAGE, ON_IT};
        server().fetch(list, list == NET_COMM_NEARBY_USER ? Value::List() : page);
    }

    static void befriend(const std::string& nickname) {
        change(NET_COMM_ADD_FRIEND_USER, nickname, NET_COMM_FRIEND_USER_INFO);
    }
    static void unfriend(int id) { change(NET_COMM_DEL_FRIEND_USER, Value::list({id}), NET_COMM_FRIEND_USER_INFO); }

    static void block(const std::string& nickname) {  // a friend is one no longer
        if (const FriendsVo* known = FriendsModel::friends.named(nickname)) unfriend(known->id);
        change(NET_COMM_ADD_BLACK_USER, nickname, NET_COMM_BLACK_USER_INFO);
    }

    static void unblock(int id) { change(NET_COMM_DEL_BLACK_USER, Value::list({id}), NET_COMM_BLACK_USER_INFO); }

private:
    static void change(int message, const Value& whom, int list) {
        server().ask(message, {whom});
        askFor(list);
    }
};

// People on four tabs, and what can be done with the one that is open.
class Friends : public SheetDialog {
public:
    static constexpr std::string_view ID = "Friends";

    Friends() : SheetDialog(ID, "people/friends") {}

    void update(const Value&) override { ask(); }

    void refresh() {  // the lists have changed
        if (player_) recognise();
        sheet_.change({{"tab", static_cast<int>(tab_)},
                       {"me", inGrey("friends_lbl_1", UserInfoModel::strNickName)},
                       {"office", inGrey("friends_lbl_2", titleAt(UserInfoModel::getCurrentTitle()))},
                       {"isList", !player_ && tab_ != SEARCH},
                       {"isSearch", !player_ && tab_ == SEARCH},
                       {"isPlayer", player_.has_value()},
                       {"hasScout", player_ ? player_->pic == 0 : tab_ == SEARCH}});  // also beside who has no face yet
        if (player_)
            showPlayer();
        else
            showList();
    }

    void open(const FriendsVo& player, bool isFound = false) {  // found by a search
        player_ = player, isFound_ = isFound;
        refresh();
    }

protected:
    void construct() override {
        lay();
        sheet_.on("tabs", [this](int tab) { choose(static_cast<Tab>(tab)); });
        sheet_.on("previous", [this] { turn(-1); });
        sheet_.on("next", [this] { turn(1); });
        sheet_.on("open", [this](int row) {
            open(FriendsVo(list().all[static_cast<std::size_t>(page_ * ON_ONE_PAGE + row)]));
        });
        sheet_.on("search", [this] { search(); });
        sheet_.on("letters", [this] {
            onClose();
            openDialog("Letter", {{"box", "all"}});
        });
        hearOfPlayer();
        const auto wanted = sheet_.find<kit::TextInput>("wanted");
        wanted->setLongest(LONGEST_NAME);
        wanted->setAllowed([](std::string_view text) { return kit::replaced(std::string(text), " ", ""); });
        wanted->on(kit::Event::ENTER, [this](const kit::Event&) { search(); });
        CClog("friends", "FriendsMediator", "FriendsMediator create");
        server().sendCommand(NET_COMM_REPORT_INFO);
        choose(FRIENDS);
    }

private:
    enum Tab { FRIENDS, NEARBY, BLOCKED, SEARCH };

    const PeopleList& list() const {
        return tab_ == NEARBY ? FriendsModel::nearby : tab_ == BLOCKED ? FriendsModel::blocked : FriendsModel::friends;
    }

    int lastPage() const { return std::max(static_cast<int>(list().all.size()) - 1, 0) / ON_ONE_PAGE; }

    void showList() {
        const std::vector<FriendsVo>& all = list().all;
        page_ = std::clamp(page_, 0, lastPage());
        Value players = Value::list();
        for (const FriendsVo& one : all | std::views::drop(page_ * ON_ONE_PAGE) | std::views::take(ON_ONE_PAGE))
            players.add({{"head", portrait(one.pic)},
                         {"name", one.nickname},
                         {"office", titleOf(one, false)},
                         {"more", &one != &all.back() && players.size() + 1 < ON_ONE_PAGE}});
        sheet_.change(
            {{"page", std::to_string(page_ + 1) + "/" + std::to_string(lastPage() + 1)},
             {"players", players},
             {"none", tab_ == SEARCH ? "" : noneOf(all, LISTS[tab_], "friends_none_" + std::to_string(tab_))}});
    }

    void showPlayer() {
        const bool isBlocked = FriendsModel::blocked.named(player_->nickname);
        const bool isFriend = FriendsModel::isFriends(player_->nickname);
        sheet_.change({{"name", player_->nickname},
                       {"title", inGrey("friends_lbl_2", titleOf(*player_, isFound_))},
                       {"isBlocked", isBlocked},
                       {"isFriend", isFriend && !isBlocked},
                       {"isStranger", !isFriend && !isBlocked}});
    }

    void choose(Tab tab) {
        tab_ = tab, page_ = 0, player_.reset();
        ask();
        refresh();
    }

    void ask() const {
        if (tab_ != SEARCH) FriendsCommand::askFor(LISTS[tab_]);
    }

    void turn(int pages) {
        if (page_ + pages < 0) return say("friends_lbl_7");
        if (page_ + pages > lastPage()) return say("friends_lbl_8");
        page_ += pages;
        refresh();
    }

    void search() {
        const std::string name = sheet_.find<kit::TextInput>("wanted")->text();
        if (name.empty()) return say("friends_message_1");
        if (name == UserInfoModel::strNickName) return say("friends_message_12");
        server().ask(NET_COMM_SEARCH_USER_INFO, {name});
    }

    void hearOfPlayer() {
        const auto on = [this](std::string_view button, auto deed) {
            sheet_.on(button, [this, deed] {
                if (player_) deed(FriendsVo(*player_));
            });
        };
        on("befriend", [](const FriendsVo& player) { FriendsCommand::befriend(player.nickname); });
        on("unfriend", [](const FriendsVo& player) { FriendsCommand::unfriend(player.id); });
        on("block", [](const FriendsVo& player) { FriendsCommand::block(player.nickname); });
        on("unblock", [](const FriendsVo& player) { FriendsCommand::unblock(player.id); });
        on("write", [](const FriendsVo& player) { openDialog("Letter", {{"recipient", player.nickname}}); });
        on("talk", [this](const FriendsVo& player) {
            openDialog("PrivateTalkPanel",
                       {{"nickname", player.nickname}, {"title", titleOf(player, isFound_)}, {"pic", player.pic}});
            onClose();
        });
        sheet_.on("toList", [this] { choose(tab_); });
    }

    // The lists know more of him than a search or the street, also what he looks like.
    void recognise() {
        const FriendsVo* known = FriendsModel::friends.named(player_->nickname);
        if (!known) known = FriendsModel::blocked.named(player_->nickname);
        if (known) player_ = *known, isFound_ = false;
        if (figure_ && figureOf_ == player_->pic) return;
        if (figure_) figure_->removeFromParent();
        figure_ = sheet_.find("figure")->add<kit::Image>(nullptr);
        figureOf_ = player_->pic;
        if (figureOf_ > 0) NPCTextureTool::getNpcTexture(figureOf_, *figure_);
    }

    Tab tab_ = FRIENDS;
    int page_ = 0;
    std::optional<FriendsVo> player_;
    bool isFound_ = false;
    std::shared_ptr<kit::Image> figure_;
    int figureOf_ = 0;  // a picture's number; 0: nobody knows what he looks like
};

const std::vector<ReplyRow> OF_PEOPLE = {
    {.id = NET_COMM_ADD_BLACK_USER, .said = "friends_message_8", .refusals = {{ReplyRow::OTHERS, "friends_message_6"}}},
    {.id = NET_COMM_DEL_BLACK_USER, .said = "friends_message_7", .refusals = {{ReplyRow::OTHERS, "friends_message_5"}}},
    {.id = NET_COMM_ADD_FRIEND_USER,
     .said = "friends_message_10",
     .refusals = {{ReplyRow::OTHERS, "friends_message_4"}}},
    {.id = NET_COMM_DEL_FRIEND_USER,
     .said = "friends_message_9",
     .refusals = {{ReplyRow::OTHERS, "friends_message_3"}}},
    {.id = NET_COMM_SEARCH_USER_INFO,
     .refusals = {{ReplyRow::OTHERS, "friends_message_2"}},
     .then =
         [](const Value& reply) {
             const FriendsVo found = {.nickname = reply["nickname"].text(), .level = reply["level"].integer()};
             tellDialog<Friends>([found](Friends& dialog) { dialog.open(found, true); });
         }},
};

FriendsCommand::FriendsCommand() {
    const auto hearList = [this](int id, PeopleList& list) {
        on(id, [&list](const Value& reply) {
            list.read(reply["arr"]);
            tellDialog<Friends>(&Friends::refresh);
        });
    };
    hearList(NET_COMM_FRIEND_USER_INFO, FriendsModel::friends);
    hearList(NET_COMM_BLACK_USER_INFO, FriendsModel::blocked);
    hearList(NET_COMM_NEARBY_USER, FriendsModel::nearby);
    hear(OF_PEOPLE);
}

void enterPeople(Registry& game) {
    game.command<FriendsCommand>(FriendsCommand::FRIENDS_COMMAND);
    game.dialog<Friends>({.menu = MenuType::FRIENDS});
}

}  // namespace game
