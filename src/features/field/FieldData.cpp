#include "features/field/FieldData.h"

#include <cmath>

namespace game {
namespace {

constexpr float TO_LEFT = 150, TO_TOP = 240, ROW = 140, COLUMN = 100;

kit::Point inRows(int place, int columns, float left) {
    return {left + COLUMN * static_cast<float>(place % columns), TO_TOP + ROW * static_cast<float>(place / columns)};
}

}  // namespace

void FieldData::step() {
    const float across = target.x - postion.x, down = target.y - postion.y, left = std::hypot(across, down);
    if (left <= SPEED)
        postion = target;
    else
        postion = {postion.x + SPEED * across / left, postion.y + SPEED * down / left};
}

kit::Point joinPlace(int place) {
    return inRows(place, 10, TO_LEFT);
}

kit::Point sidePlace(int place) {
    constexpr int COLUMNS = 5;
    constexpr float LEFT = TO_LEFT - 10, RIGHT = TO_LEFT + 700;
    return place < FIELD_SIDE ? inRows(place, COLUMNS, LEFT) : inRows(place - FIELD_SIDE, COLUMNS, RIGHT);
}

}  // namespace game
