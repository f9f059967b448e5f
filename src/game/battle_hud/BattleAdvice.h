#pragma once

#include <string>
#include <vector>

namespace game {

// What would help somebody who has lost, and where he finds it. The further he has come, the more there is to try.
struct BattleAdvice {
    enum Jump { COMMAND_ROOM = -1, CITY = 0 };  // else a CityBuilding

    int text;  // its number among the messages
    int jump;

    std::string words() const;
    std::string button() const;
    void follow() const;

    static std::vector<BattleAdvice> ofLevels(int passed);
    static std::vector<BattleAdvice> ofStages(int passed);  // of the campaigns
    static BattleAdvice oneOf(const std::vector<BattleAdvice>& offered);
};

}  // namespace game
