#include "game/model/FriendsModel.h"

#include <algorithm>

namespace game {

void PeopleList::read(const kit::Value& records) {
    all.clear();
    for (const kit::Value& one : records.items())
        all.push_back({.id = one["id"].integer(),
                       .nickname = one["nickname"].text(),
                       .level = one["level"].integer(),
                       .pic = one["pic"].integer()});
}

const FriendsVo* PeopleList::named(std::string_view nickname) const {
    const auto found =
        std::find_if(all.begin(), all.end(), [&](const FriendsVo& one) { return one.nickname == nickname; });
    return found == all.end() ? nullptr : &*found;
}

}  // namespace game
