#include "game/battle_hud/AssistButtons.h"

#include <algorithm>

#include "game/battle_hud/PressLook.h"
#include "game/core/Global.h"
#include "kit/display/Tween.h"

namespace game {
namespace {

constexpr int FROM_RIGHT = 80, FROM_BELOW = 60, PITCH = 115, WIDTH = 108, NARROW_MARGIN = WIDTH / 2, MARGIN = 80;
constexpr float BOTTOM_ROW = Global::SCENE_HEIGHT - FROM_BELOW;

}  // namespace

// One more fits into the row when the last may stand at the very edge.
AssistButtons::Places AssistButtons::places(int count, int sceneWidth) {
    const int great = sceneWidth - FROM_RIGHT;
    const int margin = (great - MARGIN) % PITCH > WIDTH ? NARROW_MARGIN : MARGIN;
    const int inRow = (great - margin) / PITCH;
    Places places;
    places.pitch = PITCH + static_cast<float>((great - margin) % PITCH) / static_cast<float>(inRow);
    for (int i = 0; i < count; ++i)
        places.at.push_back(
            i < inRow ? kit::Point{static_cast<float>(great) - static_cast<float>(i + 1) * places.pitch, BOTTOM_ROW}
                      : kit::Point{static_cast<float>(margin) + static_cast<float>(i - inRow) * places.pitch,
                                   BOTTOM_ROW - PITCH});
    return places;
}

AssistButtons::AssistButtons(const State& great, const std::vector<State>& generals, Hooks hooks)
    : hooks_(std::move(hooks)) {
    const Places places = AssistButtons::places(static_cast<int>(generals.size()), Global::SCENE_WIDTH);
    pitch_ = generals.size() > 1 ? places.pitch : 0;
    const auto button = [this](const State& state, kit::Point at, std::function<void()> cast) {
        const auto icon = add<SkillIcon>(state.type, state.level);
        icon->x = at.x, icon->y = at.y;
        makePressable(*icon, {.onRelease = std::move(cast),
                              .mayPress = [this, it = icon.get()] { return it->isReady() && hooks_.mayCast(); }});
        return icon;
    };
    great_ = button(great, {static_cast<float>(Global::SCENE_WIDTH - FROM_RIGHT), BOTTOM_ROW},
                    [this] { hooks_.castGreat(); });
    great_->name = "great";
    for (std::size_t i = 0; i < generals.size(); ++i)
        assists_.push_back(
            {.gId = generals[i].gId,
             .icon = button(generals[i], places.at[i], [this, gId = generals[i].gId] { hooks_.cast(gId); }),
             .stand = places.at[i]});
    for (std::size_t i = 0; i < assists_.size(); ++i) assists_[i].icon->name = "assist" + std::to_string(i);
    update(great, generals);
}

std::shared_ptr<SkillIcon> AssistButtons::assist(std::size_t at) const {
    return at < assists_.size() ? assists_[at].icon : nullptr;
}

void AssistButtons::show(SkillIcon& icon, const State& state) {
    icon.setSkill(state.type, state.level);
    if (icon.isReady() != state.isReady) icon.setReady(state.isReady);
    icon.setCover(state.cover);
    icon.update();
}

void AssistButtons::update(const State& great, const std::vector<State>& generals) {
    show(*great_, great);
    for (std::size_t i = 0; i < assists_.size();) {
        const auto state = std::ranges::find(generals, assists_[i].gId, &State::gId);
        if (state == generals.end()) {
            close(i);
            continue;
        }
        show(*assists_[i].icon, *state);
        ++i;
    }
}

// Those behind it move up by one place; more quickly, and a little less far, when its general has fallen.
void AssistButtons::close(std::size_t at) {
    const bool isAlive = hooks_.isAlive(assists_[at].gId);
    const float way = isAlive ? pitch_ : PITCH;
    assists_[at].icon->removeFromParent();
    assists_.erase(assists_.begin() + static_cast<std::ptrdiff_t>(at));
    for (; at < assists_.size(); ++at) {
        kit::Point& stand = assists_[at].stand;
        if (stand.y == BOTTOM_ROW)
            stand.x += way;
        else if (stand.x <= way)
            stand.y = BOTTOM_ROW;
        else
            stand.x -= way;
        kit::animate(assists_[at].icon, {.x = stand.x, .y = stand.y},
                     {.seconds = isAlive ? 0.3 : 0.5, .ease = kit::Ease::BounceOut});
    }
}

}  // namespace game
