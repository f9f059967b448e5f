#include "features/tournament/VictoryPanel.h"

#include <algorithm>
#include <numbers>

#include "game/assets/UIFactory.h"
#include "game/core/MenuType.h"
#include "game/core/Notifications.h"
#include "game/figures/GeneralView.h"
#include "game/model/UserInfoModel.h"
#include "kit/display/Tween.h"

namespace game {

// ---- the ceremony

VictoryPanel::VictoryPanel(int pic, std::string winName)
    : BaseUI({AssetsConstant::COMPETE, AssetsConstant::STARIMG}), pic_(pic), winName_(std::move(winName)) {}

std::shared_ptr<kit::DisplayObject> VictoryPanel::piece(kit::Sprite& box, std::string_view name, kit::Point at) {
    const auto image = box.add<kit::Image>(picture(name));
    image->pivotX = image->width() / 2, image->pivotY = image->height() / 2;
    image->x = at.x, image->y = at.y;
    return image;
}

void VictoryPanel::construct() {
    constexpr float PI = std::numbers::pi_v<float>, SMALLER = 0.82f, FAR = 300;
    constexpr double ENDS = 5.6;
    using kit::Ease;
    const auto field = UIFactory::quad(
        this, {.width = static_cast<float>(Global::SCENE_WIDTH), .height = Global::SCENE_HEIGHT, .color = 0x1A0E08});
    field->opacity = 0.62f;
    const auto box = designBox();
    for (const char* light : {"glow", "uniteGlow"}) {
        const auto glow = piece(*box, light, {480, 320});
        glow->blend = kit::Blend::Add;
        glow->opacity = 0, glow->scaleX = glow->scaleY = 0.3f;
        kit::animate(glow, {.scaleX = 1.f, .scaleY = 1.f, .opacity = 0.8f}, {.seconds = 1, .delay = 0.6});
        kit::animate(glow, {.rotation = 5 * PI}, {.seconds = 5, .delay = 0.6});
    }
    const auto appear = [](const std::shared_ptr<kit::DisplayObject>& part, double after, double seconds) {
        part->opacity = 0;
        kit::animate(part, {.opacity = 1.f}, {.seconds = seconds, .delay = after});
    };
    appear(piece(*box, "no1flag", {480, 230}), 0.4, 0.7);
    appear(piece(*box, "stage", {480, 475}), 0.4, 0.7);
    const auto champion = box->add<GeneralView>(pic_, 1);
    champion->x = 480, champion->y = 476;
    champion->scaleX = champion->scaleY = SMALLER;
    appear(champion, 1.8, 0.3);
    appear(piece(*box, "nameBg", {480, 590}), 1.2, 0.3);
    const auto medal = piece(*box, "no1", {480, 510});
    medal->opacity = 0, medal->scaleX = medal->scaleY = 5;
    kit::animate(medal, {.scaleX = 1.f, .scaleY = 1.f, .opacity = 1.f},
                 {.seconds = 0.6, .ease = Ease::BounceOut, .delay = 2});
    appear(
        UIFactory::label(box.get(), {.text = winName_, .x = 380, .y = 576, .width = 200, .theme = LABEL_YELLOW_CENTER}),
        1.6, 0.8);
    for (const float side : {-1.f, 1.f}) {  // they come, meet and part
        const float home = 480 + side * 380;
        const auto dragon = piece(*box, "dragon", {home + side * FAR, 320});
        dragon->scaleX = -side;
        const float half = dragon->width() / 2;
        kit::animate(dragon, {.x = home}, {.seconds = 0.45, .onEnd = [dragon = dragon.get(), home, side, half] {
                                               const auto self = dragon->shared_from_this();
                                               kit::animate(self, {.x = home - side * half},
                                                            {.seconds = 0.3, .onEnd = [dragon, home] {
                                                                 kit::animate(dragon->shared_from_this(), {.x = home},
                                                                              {.seconds = 0.3, .delay = 0.8});
                                                             }});
                                           }});
    }
    kit::Scheduler::current().delayedCall(scope(), ENDS, [this] { removeFromParent(); });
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
        places.add(Value::object({{"text", one["nickname"].text() + "(" + one["score"].asText() + ")"},
                                  {"x", i > 1 && i % 2 ? RIGHT : LEFT},
                                  {"y", row.y + (i - row.from) / 2 * DOWN},
                                  {"size", row.size},
                                  {"colour", isSelf   ? "#FFFF00"
                                             : i == 0 ? "price"
                                                      : "text"}}));
    }
    sheet_.fill(Value::object({{"places", places}}));
}

void RecordPanel::onClose() {
    SheetDialog::onClose();
    sendNotification(notify::SCENES_COMMAND, MenuType::PALACE);
}

}  // namespace game
