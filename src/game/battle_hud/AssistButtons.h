#pragma once

#include "game/battle/BattleContext.h"
#include "game/battle_hud/SkillIcon.h"

namespace game {

// The round buttons of a lane battle: the leader's great skill, and one for each general who knows any. The great one
// stands in the lower right corner, the others beside it from right to left and, when the row is full, above it from
// left to right.
class AssistButtons : public kit::Sprite {
public:
    explicit AssistButtons(BattleContext& battle);
    void update();  // after a frame of the battle

    std::shared_ptr<SkillIcon> great() const { return great_; }
    std::shared_ptr<SkillIcon> assist(std::size_t at) const;  // null when there is none

    struct Places {
        std::vector<kit::Point> at;
        float pitch = 0;  // from one to the next
    };
    static Places places(int count, int sceneWidth);

private:
    struct Assist {
        int gId;
        std::shared_ptr<SkillIcon> icon;
        kit::Point stand;
    };
    std::shared_ptr<SkillIcon> addButton(const SkillButton& skill, kit::Point at, std::function<void()> cast);
    void close(std::size_t at);

    BattleContext& battle_;
    float pitch_ = 0;
    std::shared_ptr<SkillIcon> great_;
    std::vector<Assist> assists_;  // as the battle's own
};

}  // namespace game
