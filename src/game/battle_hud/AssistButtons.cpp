#include "game/battle_hud/AssistButtons.h"

#include <algorithm>

#include "game/battle_hud/PressLook.h"
#include "game/core/Global.h"
#include "kit/display/Tween.h"

namespace game {
namespace {

constexpr int FROM_RIGHT = 80, FROM_BELOW = 60, PITCH = 115, WIDTH = 108, NARROW_MARGIN = WIDTH / 2, MARGIN = 80;
constexpr float BOTTOM_ROW = Global::SCENE_HEIGHT - FROM_BELOW;

void show(SkillIcon& icon, const SkillButton& skill) {
    icon.setSkill(skill.type, skill.level);
    icon.shake(skill.isShapeing);
    if (skill.isLocked) icon.maskLock();
    icon.setReady(skill.isOk);
    icon.setCover(skill.numb / skill.height);
    icon.update();
}

}  // namespace

// One more fits into the row when the last may stand at the very edge.
AssistButtons::Places AssistButtons::places(int count, int sceneWidth) {
    const int great = sceneWidth - FROM_RIGHT;
    const int margin = (great - MARGIN) % PITCH > WIDTH ? NARROW_MARGIN : MARGIN;
    const int inRow = (great - margin) / PITCH;
    Places places;
    places.pitch = PITCH + static_cast<float>((great - margin) % PITCH) / inRow;
    for (int i = 0; i < count; ++i)
        places.at.push_back(i < inRow ? kit::Point{great - (i + 1) * places.pitch, BOTTOM_ROW}
                                      : kit::Point{margin + (i - inRow) * places.pitch, BOTTOM_ROW - PITCH});
    return places;
}

AssistButtons::AssistButtons(BattleContext& battle) : battle_(battle) {
    const std::vector<SkillButton>& skills = battle.bar().vecAssBtn;
    const Places places = AssistButtons::places(static_cast<int>(skills.size()), Global::SCENE_WIDTH);
    if (skills.size() > 1) pitch_ = places.pitch;
    great_ = addButton(battle.bar().skill800, {Global::sceneWidth() - FROM_RIGHT, BOTTOM_ROW},
                       [this] { battle_.skilling(); });
    great_->name = "great";
    for (std::size_t i = 0; i < skills.size(); ++i) {
        const auto cast = [this, gId = skills[i].gId] {
            battle_.assistSkill(std::ranges::find(assists_, gId, &Assist::gId) - assists_.begin());
        };
        assists_.push_back({skills[i].gId, addButton(skills[i], places.at[i], cast), places.at[i]});
        assists_.back().icon->name = "assist" + std::to_string(i);
    }
}

std::shared_ptr<SkillIcon> AssistButtons::addButton(const SkillButton& skill, kit::Point at,
                                                    std::function<void()> cast) {
    const auto icon = add<SkillIcon>(skill.type, skill.level);
    icon->x = at.x, icon->y = at.y;
    const auto mayPress = [this, it = icon.get()] {
        return it->isReady() && !battle_.field().isSendSkill && battle_.field().status <= BattleGlobal::STATUS_GAME;
    };
    makePressable(*icon, {.onRelease = std::move(cast), .mayPress = mayPress});
    return icon;
}

std::shared_ptr<SkillIcon> AssistButtons::assist(std::size_t at) const {
    return at < assists_.size() ? assists_[at].icon : nullptr;
}

// Who is missing from now on has fallen or knows no more.
void AssistButtons::update() {
    show(*great_, battle_.bar().skill800);
    const std::vector<SkillButton>& skills = battle_.bar().vecAssBtn;
    for (std::size_t i = 0; i < assists_.size();) {
        const auto skill = std::ranges::find(skills, assists_[i].gId, &SkillButton::gId);
        if (skill == skills.end())
            close(i);
        else
            show(*assists_[i++].icon, *skill);
    }
}

// Those behind it move up by one place; more quickly, and a little less far, when its general has fallen.
void AssistButtons::close(std::size_t at) {
    const bool isAlive = std::ranges::any_of(battle_.units().playGenArr, [&](const EntityTankTwo* general) {
        return general->gId == assists_[at].gId && general->HP > 0;
    });
    const float way = isAlive ? pitch_ : PITCH;
    assists_[at].icon->removeFromParent();
    assists_.erase(assists_.begin() + at);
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
