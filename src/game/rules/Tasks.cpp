#include "game/rules/Tasks.h"

#include <algorithm>

#include "game/rules/Ini_Rules.h"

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

const Rule_npc_task* taskOfCampaign(int campaign) {
    const auto& tasks = Ini_Rules::ruleNpcTaskDict();
    const auto task = std::ranges::find(tasks, campaign, &Rule_npc_task::nLevel);
    return task == tasks.end() ? nullptr : &*task;
}

}  // namespace game
