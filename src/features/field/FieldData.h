#pragma once

#include <algorithm>
#include <cmath>
#include <string>

#include "kit/base/Value.h"

namespace game {

// A place on the field, or a way across it. What is called by a verb in the first group gives a new vector, in the
// second one it changes this one and gives it back.
struct Vector2D {
    double x = 0, y = 0;

    Vector2D add(const Vector2D& v) const { return {x + v.x, y + v.y}; }
    Vector2D subtract(const Vector2D& v) const { return {x - v.x, y - v.y}; }
    Vector2D multiply(double k) const { return {x * k, y * k}; }
    Vector2D divide(double k) const { return {x / k, y / k}; }
    Vector2D perp() const { return {-y, x}; }
    Vector2D clone() const { return *this; }

    Vector2D& setPosition(double toX, double toY) { return x = toX, y = toY, *this; }
    Vector2D& setLength(double length) { return setPosition(std::cos(angle()) * length, std::sin(angle()) * length); }
    Vector2D& setAngle(double angle) { return setPosition(std::cos(angle) * length(), std::sin(angle) * length()); }
    Vector2D& normalize() { return isZero() ? setPosition(1, 0) : setPosition(x / length(), y / length()); }
    Vector2D& truncate(double most) { return length() > most ? setLength(most) : *this; }
    Vector2D& reverse() { return setPosition(-x, -y); }
    Vector2D& zero() { return setPosition(0, 0); }

    double length() const { return std::hypot(x, y); }
    double lengthSQ() const { return x * x + y * y; }
    double angle() const { return std::atan2(y, x); }  // in radians
    double dotProd(const Vector2D& v) const { return x * v.x + y * v.y; }
    double crossProd(const Vector2D& v) const { return x * v.y - y * v.x; }
    int sign(const Vector2D& v) const { return perp().dotProd(v) < 0 ? -1 : 1; }  // -1: it lies to the right
    double dist(const Vector2D& v) const { return v.subtract(*this).length(); }
    double distSQ(const Vector2D& v) const { return v.subtract(*this).lengthSQ(); }
    bool isZero() const { return x == 0 && y == 0; }
    bool isNormalized() const { return length() == 1; }
    bool equals(const Vector2D& v) const { return *this == v; }
    bool operator==(const Vector2D&) const = default;

    static double angleBetween(Vector2D a, Vector2D b) {
        return std::acos(std::clamp(a.normalize().dotProd(b.normalize()), -1.0, 1.0));
    }
    std::string toString() const {
        return "[Vector2D (x:" + kit::Value(x).asText() + ", y:" + kit::Value(y).asText() + ")]";
    }
};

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
    void step() {  // the last one ends exactly at his target
        Vector2D way = target.subtract(postion);
        postion = way.length() <= speed ? target : postion.add(way.truncate(speed));
    }
};

// Where the thirty stand who have joined, in rows of ten, and where each of the two sides lines up: the places 0 to 14
// are the left one's, 15 to 29 the right one's.
inline constexpr int FIELD_PLACES = 30, FIELD_SIDE = FIELD_PLACES / 2;
Vector2D joinPlace(int place);
Vector2D sidePlace(int place);

}  // namespace game
