#pragma once

#include <string>

#include "features/field/Vector2D.h"

namespace game {

// One who fights on the field, and the way that he still has to go.
struct FieldData {
    std::string strName;
    int imgId = 0;                                         // his figure
    int nType = 0, nArms = 0, currentArms = 0, kills = 0;  // he brings them; nothing shows them yet
    int nSide = 0;                                         // 1 stands left and looks right, 2 the other way round
    int index = 0;                                         // his place among those who have lined up
    int speed = 10;                                        // a frame
    Vector2D postion, target;

    bool isThere() const { return postion == target; }
    void step();  // the last one ends exactly at his target
};

// Where the thirty stand who have joined, in rows of ten, and where each of the two sides lines up: the places 0 to 14
// are the left one's, 15 to 29 the right one's.
inline constexpr int FIELD_PLACES = 30, FIELD_SIDE = FIELD_PLACES / 2;
Vector2D joinPlace(int place);
Vector2D sidePlace(int place);

}  // namespace game
