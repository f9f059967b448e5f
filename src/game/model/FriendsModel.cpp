/*
 * Refills a list of people from server records and searches it front to back; the pointers
 * returned lead into the vector and must not outlive its next change.
 */
#include "game/model/FriendsModel.h"

#include <algorithm>

#include "kit/base/Record.h"

namespace game {

void PeopleList::read(const kit::Value& records) {
    all.clear();
    kit::fromValue(records, all);
}

const FriendsVo* PeopleList::numbered(int id) const {
    const auto found = std::ranges::find(all, id, &FriendsVo::id);
    return found == all.end() ? nullptr : &*found;
}

const FriendsVo* PeopleList::named(std::string_view nickname) const {
    const auto found = std::ranges::find(all, nickname, &FriendsVo::nickname);
    return found == all.end() ? nullptr : &*found;
}

}  // namespace game
