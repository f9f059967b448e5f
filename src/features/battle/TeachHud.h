#pragma once

#include "game/battle_hud/BattleHud.h"

namespace game {

class ArrowFingers;
class GuideLayer;
class SkillIcon;

// The first battle of a new player. Somebody speaks before it and after it, hands show what to tap, and the beaten
// general joins by himself. The server hears nothing of it.
class TeachHud : public BattleHud {
public:
    static void start();  // what the scenes ask for when the game begins with this battle

    using BattleHud::update;
    void update(BattleContext& battle) override;
    bool holds() const override { return isTalking_; }

    enum Line { CALL, HELP, PLEDGE, MARCH };  // of the script
    void setText(Line line);                  // a pledge stays in the middle until removeTitle()
    void removeTitle();

private:
    enum Phase { OPENING, SKILL, SWIPE, PHASES };

    void talk(int npc, const std::string& name, std::string_view text, double seconds, std::function<void()> then);
    void teach(const BattleContext& battle);
    void point(Phase phase, const std::shared_ptr<SkillIcon>& at, const char* tip);
    void capture();
    void finish();

    bool isPass_[PHASES] = {};
    bool isTalking_ = false, isOver_ = false;
    std::shared_ptr<ArrowFingers> fingers_;
    std::shared_ptr<GuideLayer> guide_;
    std::shared_ptr<kit::Sprite> title_;
};

}  // namespace game
