#include "game/sheets/SheetScene.h"

#include <algorithm>
#include <numbers>

#include "game/sheets/SheetFile.h"
#include "kit/display/Tween.h"

namespace game {
namespace {

kit::Goal goalOf(const Value& then) {
    const auto number = [&](const char* name, float unit = 1) {
        return then.has(name) ? std::optional(static_cast<float>(then[name].real()) * unit) : std::nullopt;
    };
    return {.x = number("x"),
            .y = number("y"),
            .scaleX = number("scale"),
            .scaleY = number("scale"),
            .rotation = number("turn", std::numbers::pi_v<float> / 180),
            .opacity = number("alpha")};
}

kit::Ease easeOf(const std::string& name) {
    return name == "linear"    ? kit::Ease::Linear
           : name == "back-in" ? kit::Ease::BackIn
           : name == "bounce"  ? kit::Ease::BounceOut
                               : kit::Ease::QuadOut;
}

}  // namespace

SheetScene::SheetScene(std::string_view file, const Value& words, std::function<void()> onEnd) {
    const Value& items = SheetFile::items(file);
    sheet_ = Sheet(*this, items);
    sheet_.fill(words);
    const double end = play(items, 0);
    if (onEnd) kit::animate(life(), 0, 1, [](double) {}, {.seconds = end, .onEnd = std::move(onEnd)});
}

double SheetScene::play(const Value& items, double after) {
    double end = after;
    for (const Value& item : items.items()) {
        for (const Value& move : item["moves"].items()) {
            const double from = move[0].real(), to = move[1].real();
            kit::animate(sheet_.find<kit::DisplayObject>(item["name"].text()), goalOf(move[2]),
                         {.seconds = to - from, .ease = easeOf(move[3].text()), .delay = after + from});
            end = std::max(end, after + to);
        }
        for (const char* inside : {"group", "sheet"})
            end = std::max(end, play(item[inside], after + item["after"].real()));
    }
    return end;
}

}  // namespace game
