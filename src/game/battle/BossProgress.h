#pragma once

namespace game {

class GameUnits;

// The skill that the enemy's general is about to cast, which his enemies can still prevent.
class BossProgress {
public:
    explicit BossProgress(GameUnits& units) : units_(units) {}

    void start(bool isSkill);  // else his pet's
    void update();
    void clear() { isShown = false; }

    bool isShown = false;
    int type = 0;                 // the skill
    int step = 0, CD_time = 150;  // frames of waiting, and how many there are

private:
    GameUnits& units_;
};

}  // namespace game
