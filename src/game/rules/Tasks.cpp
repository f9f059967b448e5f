#include "game/rules/Tasks.h"

namespace game {

std::string taskMarkup(std::string_view description) {
    std::string text;
    for (;;) {
        const std::size_t begin = description.find("((");
        const std::size_t end = begin == std::string_view::npos ? begin : description.find("))", begin + 2);
        if (end == std::string_view::npos) break;
        text += description.substr(0, begin);
        text += "<font color='#ffaa00'>";
        text += description.substr(begin + 2, end - begin - 2);
        text += "</font>";
        description.remove_prefix(end + 2);
    }
    return text += description;
}

}  // namespace game
