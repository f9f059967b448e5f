/*
 * Holds the emitters of each battle ground in a table that is built at the first call and then
 * shared by reference. Its keys run from 4 to 14.
 */
#include "game/core/BattleGlobal.h"

namespace game {

const std::map<int, std::vector<BattleGlobal::Emitter>>& BattleGlobal::screenEffect() {
    // Read in the order of Emitter's fields: the first stands at px 200, py 0, with width 886,
    // heigh 0 and type 1.
    static const std::vector<Emitter> PLAIN = {{200, 0, 886, 0, 1}, {1385, 0, 506, 0, 1}};
    static const std::vector<Emitter> FOREST = {{10, 0, 491, 0, 1}, {1533, 0, 500, 0, 1}};
    static const std::map<int, std::vector<Emitter>> EMITTERS = {
        {4, PLAIN},
        {5, PLAIN},
        {6, {{442, 0, 506, 0, 1}, {1338, 0, 536, 0, 1}}},
        {7, {{20, 100, 1622, 300, 3}, {49, 0, 320, 0, 1}}},
        {8, PLAIN},
        {9, PLAIN},
        {10, FOREST},
        {11, FOREST},
        {12, {{10, 0, 471, 0, 1}, {765, 175, 758, 250, 3}}},
        {13,
         {{270, 45, 0, 0, 2},
          {383, 245, 0, 0, 2},
          {668, 41, 0, 0, 2},
          {790, 245, 0, 0, 2},
          {1235, 245, 0, 0, 2},
          {1370, 45, 0, 0, 2}}},
        {14, {{595, 0, 852, 0, 1}}},
    };
    return EMITTERS;
}

}  // namespace game
