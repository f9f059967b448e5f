#pragma once

#include <string>

#include "kit/display/Geometry.h"

namespace game {

// One who fights on the field, and the way that he still has to go.
struct FieldData {
    static constexpr float SPEED = 10;  // a frame

    std::string strName;
    int imgId = 0;  // his figure
    int nSide = 0;  // 1 stands left and looks right, 2 the other way round
    kit::Point postion, target;

    bool isThere() const { return postion == target; }
    void step();  // the last one ends exactly at his target
};

// Where the thirty stand who have joined, in rows of ten, and where each of the two sides lines up: the places 0 to 14
// are the left one's, 15 to 29 the right one's.
inline constexpr int FIELD_PLACES = 30, FIELD_SIDE = FIELD_PLACES / 2;
kit::Point joinPlace(int place);
kit::Point sidePlace(int place);

}  // namespace game
