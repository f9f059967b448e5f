#include "game/model/FriendsModel.h"

#include <algorithm>

#include "kit/base/Record.h"

namespace game {

namespace {

const FriendsVo* first(const std::vector<FriendsVo>& all, const auto& isHe) {
    const auto found = std::find_if(all.begin(), all.end(), isHe);
    return found == all.end() ? nullptr : &*found;
}

}  // namespace

void PeopleList::read(const kit::Value& records) {
    all.clear();
    kit::fromValue(records, all);
}

void PeopleList::remove(int id) {
    std::erase_if(all, [id](const FriendsVo& one) { return one.id == id; });
}

const FriendsVo* PeopleList::numbered(int id) const {
    return first(all, [id](const FriendsVo& one) { return one.id == id; });
}

const FriendsVo* PeopleList::named(std::string_view nickname) const {
    return first(all, [nickname](const FriendsVo& one) { return one.nickname == nickname; });
}

}  // namespace game
