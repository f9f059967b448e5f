#pragma once

#include <vector>

#include "game/battle/ZovadIzizData.h"
#include "game/core/Global.h"

namespace game {

struct BattleField;

// A button for a skill. A mask covers it after each cast and before the first, and shrinks until it is ready.
struct SkillButton {
    int type = 0, level = 0;
    int step = 1;                       // frames until it is ready
    int gId = 0;                        // whose skill; 0: the leader's great one
    std::vector<BattleSkill> skillArr;  // what he can do after this, each once in a battle
    double height = 108;                // of the button
    double numb = 0;                    // … of the mask
    bool isOk = false;
    bool isLocked = false, isShapeing = false;  // until it gets another skill, or as long as it trembles: no recovery

    void maskBegin();
    bool maskAdd() { return uncover(height / step); }  // a frame: whether it is ready now
    bool cutTime() { return uncover(static_cast<int>(height / step * Global::FPS)); }  // a second at once

private:
    bool uncover(double much);
};

// The buttons of the player's generals in their order, and the leader's great one.
class SkillstatusBar {
public:
    explicit SkillstatusBar(BattleField& field);
    void addGeneral(const AssistVo& general);

    SkillButton skill800;
    std::vector<SkillButton> vecAssBtn;
    int frames = 0;  // that it has had: it rests during the swipe, and is slow at the end

    void update();
    void cutTime();                      // the leader has killed somebody
    bool findNextSkill(std::size_t at);  // false: nothing is left, and the button gone
    void remove(int gId);                // he fell

private:
    void ready(const SkillButton& button);

    BattleField& field_;
};

// The arrows that the player can let fall, and their recovery.
struct CArrowProgressBar {
    int left = BattleGlobal::ARROWNUM_TOUCH;
    int nCount = 0;  // frames of recovery
    bool isOk = true;

    void update();
    void shoot();
    int shown() const;
};

}  // namespace game
