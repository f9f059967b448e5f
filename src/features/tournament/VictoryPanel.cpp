#include "features/tournament/VictoryPanel.h"

#include <algorithm>

#include "game/core/MenuType.h"
#include "game/core/Notifications.h"
#include "game/figures/GeneralView.h"
#include "game/model/UserInfoModel.h"
#include "game/sheets/SheetScene.h"
#include "game/widgets/Sparkles.h"

namespace game {

// ---- the ceremony

VictoryPanel::VictoryPanel(int pic, std::string winName)
    : BaseUI({AssetsConstant::COMPETE, AssetsConstant::STARIMG}), pic_(pic), winName_(std::move(winName)) {}

void VictoryPanel::construct() {
    constexpr double SPARKLES_AFTER = 1.3;
    const auto scene =
        designBox()->add<SheetScene>("contests/champion", Value{{"name", winName_}}, [this] { removeFromParent(); });
    scene->sheet().find("figure")->add<GeneralView>(pic_);
    kit::Scheduler::current().delayedCall(scope(), SPARKLES_AFTER,
                                          [sparks = scene->sheet().find("sparks")] { sparkle(*sparks, {}); });
}

// ---- the record

RecordPanel::RecordPanel(std::vector<Value> ranking)
    : SheetDialog(ID, "contests/record"), ranking_(std::move(ranking)) {}

std::vector<Value> RecordPanel::sorted(const Value& ranking) {
    constexpr std::size_t PLACES = 16;
    std::vector<Value> all(ranking.items().begin(), ranking.items().end());
    std::stable_sort(all.begin(), all.end(), [](const Value& one, const Value& other) {
        return one["ranknum"].integer() < other["ranknum"].integer();
    });
    all.resize(std::min(all.size(), PLACES));
    return all;
}

void RecordPanel::construct() {
    constexpr struct {
        int from, y, size;  // the first place of a row of its own kind
    } ROWS[] = {{0, 94, 30}, {1, 164, 26}, {2, 236, 26}, {4, 304, 24}, {8, 404, 24}};
    constexpr int LEFT = 240, RIGHT = 580, DOWN = 40;
    lay();
    Value places = Value::list();
    for (int i = 0; i < static_cast<int>(ranking_.size()); ++i) {
        const Value& one = ranking_[static_cast<std::size_t>(i)];
        const auto row =
            *std::find_if(std::rbegin(ROWS), std::rend(ROWS), [i](const auto& each) { return each.from <= i; });
        const bool isSelf = one["nickname"].text() == UserInfoModel::strNickName;
        places.add({{"text", one["nickname"].text() + "(" + one["score"].asText() + ")"},
                    {"x", i > 1 && i % 2 ? RIGHT : LEFT},
                    {"y", row.y + (i - row.from) / 2 * DOWN},
                    {"size", row.size},
                    {"colour", isSelf   ? "#FFFF00"
                               : i == 0 ? "price"
                                        : "text"}});
    }
    sheet_.fill({{"places", places}});
}

void RecordPanel::onClose() {
    SheetDialog::onClose();
    sendNotification(notify::SCENES_COMMAND, MenuType::PALACE);
}

}  // namespace game
