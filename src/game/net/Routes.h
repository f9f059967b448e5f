#pragma once

#include <string_view>
#include <vector>

namespace game {

// Which command hears the replies of which messages.
struct Route {
    std::string_view command;
    std::vector<int> ids;
    std::string_view type = {};  // of the notification, where it is not the id
};

extern const std::vector<Route> ROUTES;

}  // namespace game
