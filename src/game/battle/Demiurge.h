#pragma once

#include <vector>

namespace game {

class GameUnits;
struct BattleField;

// When which soldier comes. The last to come is the enemy's general.
class TimeLine {
public:
    static constexpr int BOSS = -1;
    struct Event {
        int time;       // frames
        int enemyType;  // 0 to 2: the group; or BOSS
    };

    void generate(BattleField& field);
    template <class Add>
    void update(Add addEnemy) {
        while (!events_.empty() && events_.back().time <= _timepass) {
            const int type = events_.back().enemyType;
            events_.pop_back();
            addEnemy(type);
        }
        ++_timepass;
    }
    const std::vector<Event>& events() const { return events_; }  // the next at the end

private:
    std::vector<Event> events_;
    int _timepass = 0;
};

// Brings everybody onto the field.
class Demiurge {
public:
    explicit Demiurge(GameUnits& units) : units_(units) {}

    void setData();   // the player's generals, and the enemy's, who waits
    void generate();  // the waves, and who stands there already
    void update();

    TimeLine timeLine;

private:
    enum Place { WAVE, GUARD, SQUARE };
    void addEnemy(int group, Place place);
    void updateGuard();

    GameUnits& units_;
    bool bCreateGuard = false;
    int guards_ = 0, guardStep_ = 0, squares_ = 0;
};

}  // namespace game
