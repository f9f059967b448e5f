#pragma once

#include "game/net/Comm.h"
#include "game/session/Replies.h"

namespace game {

// Who is a friend, who is blocked, who is near. The lists follow the server whether the dialog is open or not.
class FriendsCommand : public ReplyCommand {
public:
    static constexpr std::string_view FRIENDS_COMMAND = "FRIENDS_COMMAND";

    FriendsCommand();

    static void askFor(int list);  // the message of friends, blocked or nearby players
    static void befriend(const std::string& nickname) {
        change(NET_COMM_ADD_FRIEND_USER, nickname, NET_COMM_FRIEND_USER_INFO);
    }
    static void unfriend(int id) { change(NET_COMM_DEL_FRIEND_USER, Value::list({id}), NET_COMM_FRIEND_USER_INFO); }
    static void block(const std::string& nickname);  // a friend is one no longer
    static void unblock(int id) { change(NET_COMM_DEL_BLACK_USER, Value::list({id}), NET_COMM_BLACK_USER_INFO); }

private:
    static void change(int message, const Value& whom, int list);
};

// What a field for names takes.
std::string withoutBlanks(std::string_view text);

}  // namespace game
