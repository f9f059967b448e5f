#include "features/people/Friends.h"

#include <algorithm>
#include <ranges>

#include "features/people/FriendsCommand.h"
#include "features/people/Letter.h"
#include "game/core/CClog.h"
#include "game/core/CommonFunctions.h"
#include "game/core/Prompts.h"
#include "game/model/UserInfoModel.h"
#include "game/rules/Ini_Rules.h"
#include "game/rules/Language.h"
#include "game/session/NoneOf.h"
#include "game/session/Say.h"
#include "game/sheets/Portrait.h"
#include "game/widgets/NPCTextureTool.h"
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
    return titleAt(isFound ? player.level : std::min(player.level, HIGHEST) - 1);
}

}  // namespace

void Friends::construct() {
    lay();
    sheet_.on("tabs", [this](int tab) { choose(static_cast<Tab>(tab)); });
    sheet_.on("previous", [this] { turn(-1); });
    sheet_.on("next", [this] { turn(1); });
    sheet_.on("open",
              [this](int row) { open(FriendsVo(list().all[static_cast<std::size_t>(page_ * ON_ONE_PAGE + row)])); });
    sheet_.on("search", [this] { search(); });
    sheet_.on("letters", [this] {
        onClose();
        Letter::openBox();
    });
    hearOfPlayer();
    const auto wanted = sheet_.find<kit::TextInput>("wanted");
    wanted->setLongest(LONGEST_NAME);
    wanted->setAllowed(withoutBlanks);
    wanted->on(kit::Event::ENTER, [this](const kit::Event&) { search(); });
    CClog("friends", "FriendsMediator", "FriendsMediator create");
    server().sendCommand(NET_COMM_REPORT_INFO);
    choose(FRIENDS);
}

void Friends::choose(Tab tab) {
    tab_ = tab, page_ = 0, player_.reset();
    if (tab != SEARCH) FriendsCommand::askFor(LISTS[tab]);
    refresh();
}

const PeopleList& Friends::list() const {
    return tab_ == NEARBY ? FriendsModel::nearby : tab_ == BLOCKED ? FriendsModel::blocked : FriendsModel::friends;
}

int Friends::lastPage() const {
    return std::max(static_cast<int>(list().all.size()) - 1, 0) / ON_ONE_PAGE;
}

void Friends::refresh() {
    if (player_) recognise();
    sheet_.change({{"tab", static_cast<int>(tab_)},
                   {"me", inGrey("friends_lbl_1", UserInfoModel::strNickName)},
                   {"office", inGrey("friends_lbl_2", titleAt(UserInfoModel::getCurrentTitle()))},
                   {"isList", !player_ && tab_ != SEARCH},
                   {"isSearch", !player_ && tab_ == SEARCH},
                   {"isPlayer", player_.has_value()},
                   {"hasScout", player_ ? player_->pic == 0 : tab_ == SEARCH}});  // also beside who has no face yet
    player_ ? showPlayer() : showList();
}

void Friends::showList() {
    const std::vector<FriendsVo>& all = list().all;
    page_ = std::clamp(page_, 0, lastPage());
    Value players = Value::list();
    for (const FriendsVo& one : all | std::views::drop(page_ * ON_ONE_PAGE) | std::views::take(ON_ONE_PAGE))
        players.add({{"head", portrait(one.pic)},
                     {"name", one.nickname},
                     {"office", titleOf(one, false)},
                     {"more", &one != &all.back() && players.size() + 1 < ON_ONE_PAGE}});
    sheet_.change({{"page", std::to_string(page_ + 1) + "/" + std::to_string(lastPage() + 1)},
                   {"players", players},
                   {"none", tab_ == SEARCH ? "" : noneOf(all, LISTS[tab_], "friends_none_" + std::to_string(tab_))}});
}

void Friends::showPlayer() {
    const bool isBlocked = FriendsModel::blocked.named(player_->nickname);
    const bool isFriend = FriendsModel::isFriends(player_->nickname);
    sheet_.change({{"name", player_->nickname},
                   {"title", inGrey("friends_lbl_2", titleOf(*player_, isFound_))},
                   {"isBlocked", isBlocked},
                   {"isFriend", isFriend && !isBlocked},
                   {"isStranger", !isFriend && !isBlocked}});
}

void Friends::turn(int pages) {
    if (page_ + pages < 0) return say("friends_lbl_7");
    if (page_ + pages > lastPage()) return say("friends_lbl_8");
    page_ += pages;
    refresh();
}

void Friends::search() {
    const std::string name = sheet_.find<kit::TextInput>("wanted")->text();
    if (name.empty()) return say("friends_message_1");
    if (name == UserInfoModel::strNickName) return say("friends_message_12");
    server().ask(NET_COMM_SEARCH_USER_INFO, {name});
}

void Friends::open(const FriendsVo& player, bool isFound) {
    player_ = player, isFound_ = isFound;
    refresh();
}

// The lists know more of him than a search or the street, also what he looks like.
void Friends::recognise() {
    const FriendsVo* known = FriendsModel::friends.named(player_->nickname);
    if (!known) known = FriendsModel::blocked.named(player_->nickname);
    if (known) player_ = *known, isFound_ = false;
    if (figure_ && figureOf_ == player_->pic) return;
    if (figure_) figure_->removeFromParent();
    figure_ = sheet_.find("figure")->add<kit::Image>(nullptr);
    figureOf_ = player_->pic;
    if (figureOf_ > 0) NPCTextureTool::getNpcTexture(figureOf_, *figure_);
}

void Friends::hearOfPlayer() {
    const auto on = [this](std::string_view button, auto deed) {
        sheet_.on(button, [this, deed] {
            if (player_) deed(FriendsVo(*player_));
        });
    };
    on("befriend", [](const FriendsVo& player) { FriendsCommand::befriend(player.nickname); });
    on("unfriend", [](const FriendsVo& player) { FriendsCommand::unfriend(player.id); });
    on("block", [](const FriendsVo& player) { FriendsCommand::block(player.nickname); });
    on("unblock", [](const FriendsVo& player) { FriendsCommand::unblock(player.id); });
    on("write", [](const FriendsVo& player) { openDialog(Letter::ID, {{"recipient", player.nickname}}); });
    on("talk", [this](const FriendsVo& player) {
        openDialog("PrivateTalkPanel",
                   {{"nickname", player.nickname}, {"title", titleOf(player, isFound_)}, {"pic", player.pic}});
        onClose();
    });
    sheet_.on("toList", [this] { choose(tab_); });
}

}  // namespace game
