#pragma once

#include <functional>
#include <vector>

#include "game/battle_hud/SkillIcon.h"
#include "game/battle_hud/StatusBar.h"

namespace game {

// A general who will lead when those before him have fallen.
class ArmyButton : public kit::Sprite {
public:
    ArmyButton(int head, const std::string& name);
    void showEffect(bool isNext);
    bool isOk() const { return light_->visible; }
    void update() { light_->update(); }

private:
    std::shared_ptr<ReadyLight> light_;
    std::shared_ptr<kit::Image> icon_;
};

// The bar of a battle that the server has decided. Where the player's own generals fight it shows the skills of the one
// who leads and who comes after him; only the gourd can be touched, unless somebody hears what else the player wants.
// Each army that enters gets a new bar.
//
//     bar_ = add<TurnStatusBar>(army, TurnStatusBar::Hooks{.heal = [this] { addHping(); }});
//     bar_->turnUpdate(sum1, sum2);  // in each frame
class TurnStatusBar : public StatusBar {
public:
    struct Skill {
        int type = 0, level = 0;  // a pet's from 851 on
    };
    struct Reserve {
        int head = 0;
        std::string name;
    };
    struct Army {
        Leader left, right;
        int sumHp1 = 0, sumHp2 = 0;     // the life of both sides
        bool isMyGenJoin = false;       // the player's own generals fight: he sees the rest, too
        bool isRight = false;           // … and stand at the right
        bool isReport = false;          // of a battle that is over: nobody can be healed
        std::vector<Skill> skills;      // of the leader; the first is open
        std::vector<Reserve> generals;  // the last one leads next
    };
    struct Hooks {
        std::function<void()> heal = [] {};
        std::function<void(int skill)> showSkillName = [](int) {};  // it can be used now
        std::function<void(int skill)> cast = {};                   // where the player casts himself
        std::function<void()> send = {};                            // … and calls the next general
    };

    explicit TurnStatusBar(const Army& army, Hooks hooks);

    void turnUpdate(int sumHp1, int sumHp2);
    void changeSkill(Leader leader, const std::vector<Skill>& skills);  // the next general leads
    void removeGeneral(std::size_t turn);                               // he fell before it came; 0: he leads next
    void nextSkill();                                                   // the first that is closed opens
    void hideSkill(int type);                                           // it was cast

private:
    void setSkills(const std::vector<Skill>& skills);
    void addGenerals(const std::vector<Reserve>& generals);
    void showNext();
    void closeRow();
    void addGourd();

    std::array<int, 2> most_;
    Side own_;
    Hooks hooks_;
    std::vector<std::shared_ptr<SkillIcon>> skills_;  // in their places
    std::vector<std::shared_ptr<ArmyButton>> army_;
    std::size_t unseen_ = 0;  // generals who lead before those in army_
};

}  // namespace game
