#pragma once

#include <string_view>

namespace game {

// The keys of menus and scenes that several rooms know, or the tutorial's script and the message texts.
struct MenuType {
    static constexpr std::string_view TOWN = "town", CITY = "city", PALACE = "palace", BACK = "back", PROP = "prop",
                                      COMMAND = "command", MAP = "map", SYSTEM = "system", SHOP = "shop", TASK = "task",
                                      FRIENDS = "friends", HALVEX = "halvex", TEAMINFO = "teaminfo",
                                      MAILINFO = "mailinfo", OFFLINEWARED = "offlineWared", ACTIVITY = "activity",
                                      FIELD = "field", COMPETE = "compete", TANK = "TANK", TURN = "TURN",
                                      ATHLETICS = "athletics", NOTICE = "notice", COUNTRY_WAR = "country_war",
                                      NEWER = "newer";
};

}  // namespace game
