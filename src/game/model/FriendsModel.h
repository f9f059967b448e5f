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
};

// People whom the player knows, in the order of the server's last word.
struct PeopleList {
    std::vector<FriendsVo> all;

    void read(const kit::Value& records);
    const FriendsVo* named(std::string_view nickname) const;  // null: not among them
};

struct FriendsModel {
    static inline PeopleList friends, blocked, nearby;

    static bool isFriends(std::string_view nickname) { return friends.named(nickname) != nullptr; }
    static void clear() { friends = blocked = nearby = {}; }
};

}  // namespace game
