#include "features/people/FriendsCommand.h"

#include "features/people/Friends.h"
#include "game/model/FriendsModel.h"

namespace game {
namespace {

constexpr int FIRST_PAGE = 1, ON_IT = 30;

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

}  // namespace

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

void FriendsCommand::askFor(int list) {
    const Value::List page = {FIRST_PAGE, ON_IT};
    server().fetch(list, list == NET_COMM_NEARBY_USER ? Value::List() : page);
}

void FriendsCommand::change(int message, const Value& whom, int list) {
    server().ask(message, {whom});
    askFor(list);
}

void FriendsCommand::block(const std::string& nickname) {
    if (const FriendsVo* known = FriendsModel::friends.named(nickname)) unfriend(known->id);
    change(NET_COMM_ADD_BLACK_USER, nickname, NET_COMM_BLACK_USER_INFO);
}

std::string withoutBlanks(std::string_view text) {
    std::string left(text);
    std::erase(left, ' ');
    return left;
}

}  // namespace game
