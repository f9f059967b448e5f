#include "features/people/RecipientsPanel.h"

#include "game/model/FriendsModel.h"

namespace game {

void RecipientsPanel::construct() {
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

}  // namespace game
