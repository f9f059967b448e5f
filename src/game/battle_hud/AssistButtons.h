#pragma once

#include <functional>
#include <vector>

#include "game/battle_hud/SkillIcon.h"

namespace game {

// The round buttons of a lane battle: the leader's great skill, and one for each general who knows any. The great one
// stands in the lower right corner, the others beside it from right to left and, when the row is full, above it from
// left to right.
class AssistButtons : public kit::Sprite {
public:
    struct State {
        int gId = 0;  // whose skill it is
        int type = 0, level = 0;
        double cover = 0;  // of its height
        bool isReady = false;
    };
    struct Hooks {
        std::function<bool()> mayCast;  // a skill that is ready
        std::function<void()> castGreat;
        std::function<void(int gId)> cast;
        std::function<bool(int gId)> isAlive;
    };

    AssistButtons(const State& great, const std::vector<State>& generals, Hooks hooks);

    // Shows them as they are after a frame of the battle. Who is missing from now on has fallen or knows no more.
    void update(const State& great, const std::vector<State>& generals);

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
    void show(SkillIcon& icon, const State& state);
    void close(std::size_t at);

    Hooks hooks_;
    float pitch_ = 0;
    std::shared_ptr<SkillIcon> great_;
    std::vector<Assist> assists_;
};

}  // namespace game
