#pragma once

#include <algorithm>
#include <climits>
#include <concepts>
#include <cstdint>
#include <random>
#include <string>
#include <vector>

#include "kit/base/Digest.h"

namespace game::MathUtils {

inline double limitIn(double v, double min, double max) {
    return std::min(std::max(v, min), max);
}

// The server's numbers may be of any size: their sums stay within an int.
template <std::integral... Numbers>
int sum(Numbers... numbers) {
    const std::int64_t all = (std::int64_t{numbers} + ...);
    return static_cast<int>(std::clamp<std::int64_t>(all, INT_MIN, INT_MAX));
}
inline void raise(int& number, std::int64_t by) {
    number = sum(number, by);
}

// How much of a bar is full.
inline int barLength(int whole, int held, int needed) {
    needed = std::max(needed, 1);
    return static_cast<int>(1.0 * whole * std::clamp(held, 0, needed) / needed);
}

// Large amounts in 万 and 亿; `dot`: with one digit behind the point.
std::string numToDotString(std::int64_t num, bool dot = false);

// Which way from one place to another: 0 down, 1 left, 2 right, 3 up, 4 down left, 5 down right, 6 up left, 7 up right.
int decideTheDirection(double targetX, double targetY, double originX, double originY);

using kit::generateCode;

std::mt19937& dice();  // for what need not fall the same way on both sides of a battle

template <class T>
std::vector<T>& randArr(std::vector<T>& list) {
    std::shuffle(list.begin(), list.end(), dice());
    return list;
}

}  // namespace game::MathUtils
