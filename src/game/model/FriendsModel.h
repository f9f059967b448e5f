#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "kit/base/Value.h"

namespace game {

// Another player, as lists of people tell of him.
struct FriendsVo {
    int id = 0;
    std::string nickname;
    int level = 0;  // of his title, as the server sends it
    int pic = 0;    // 0: not told

    void members(auto& visit) {
        visit("id", id), visit("nickname", nickname), visit("level", level), visit("pic", pic);
    }
};

// People whom the player knows, in the order of the server's last word.
struct PeopleList {
    std::vector<FriendsVo> all;

    void read(const kit::Value& records);
    void remove(int id) {
        std::erase_if(all, [id](const FriendsVo& one) { return one.id == id; });
    }
    const FriendsVo* numbered(int id) const;  // null: not among them
    const FriendsVo* named(std::string_view nickname) const;
};

struct FriendsModel {
    static inline PeopleList friends, blocked, nearby;

    static void pushFriends(FriendsVo one) { friends.all.push_back(std::move(one)); }
    static void delFriends(const FriendsVo& one) { friends.remove(one.id); }
    static const FriendsVo* getFriendsById(int id) { return friends.numbered(id); }
    static const FriendsVo* getFriendsByNickName(std::string_view nickname) { return friends.named(nickname); }
    static bool isFriends(std::string_view nickname) { return friends.named(nickname) != nullptr; }
    static void clear() { friends = blocked = nearby = {}; }
};

struct BlackListModel {
    static void pushBlackList(FriendsVo one) { FriendsModel::blocked.all.push_back(std::move(one)); }
    static const FriendsVo* getBlackListById(int id) { return FriendsModel::blocked.numbered(id); }
    static const FriendsVo* getBlackListByNickName(std::string_view nickname) {
        return FriendsModel::blocked.named(nickname);
    }
    static bool isBlackList(std::string_view nickname) { return getBlackListByNickName(nickname) != nullptr; }
    static void clear() { FriendsModel::blocked = {}; }
};

}  // namespace game
