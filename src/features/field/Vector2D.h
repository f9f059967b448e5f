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

}  // namespace game
