#include "features/field/FieldData.h"

namespace game {
namespace {

constexpr int TO_LEFT = 150, TO_TOP = 240, ROW = 140, COLUMN = 100;

Vector2D inRows(int place, int columns, int left) {
    return {.x = left + COLUMN * (place % columns) * 1.0, .y = TO_TOP + ROW * (place / columns) * 1.0};
}

}  // namespace

void FieldData::step() {
    Vector2D way = target.subtract(postion);
    postion = way.length() <= speed ? target : postion.add(way.truncate(speed));
}

Vector2D joinPlace(int place) {
    return inRows(place, 10, TO_LEFT);
}

Vector2D sidePlace(int place) {
    constexpr int COLUMNS = 5, LEFT = TO_LEFT - 10, RIGHT = TO_LEFT + 700;
    return place < FIELD_SIDE ? inRows(place, COLUMNS, LEFT) : inRows(place - FIELD_SIDE, COLUMNS, RIGHT);
}

}  // namespace game
