#include "features/tournament/Bracket.h"

#include <bit>
#include <cmath>

namespace game {
namespace {

constexpr float TOP = 35, HEIGHT = 540, GAP_Y = (HEIGHT - TOP) / 30;

}  // namespace

Bracket::Bracket(int positions, int sceneWidth) {
    const float gapX = static_cast<float>(sceneWidth - 110) / 10;
    const int deepest = std::bit_width(static_cast<unsigned>(positions) - 1);
    const kit::Point middle = {std::floor(static_cast<float>(sceneWidth) / 2), std::floor(TOP + (HEIGHT - TOP) / 2)};
    nodes_.push_back({.at = middle});
    for (const int side : {-1, 1}) {
        const int half = static_cast<int>(nodes_.size());
        nodes_.push_back({.at = {std::trunc(middle.x + static_cast<float>(side) * 1.2f * gapX), middle.y},
                          .parent = 0,
                          .lv = 1,
                          .left = side});
        grow(half, deepest, gapX, GAP_Y);
    }
}

void Bracket::grow(int parent, int deepest, float gapX, float gapY) {
    const Node from = (*this)[parent];
    if (from.lv == deepest) return leaves_.push_back(parent);
    const auto side = static_cast<float>(from.left);
    for (const int top : {-1, 1}) {
        const auto t = static_cast<float>(top);
        const bool isOutermost = from.lv == 3;
        const float x = isOutermost ? side * (0.5f * gapX + (top > 0 ? 3 * gapY : 0)) : side * (gapX + t * gapY);
        const float y = isOutermost ? t * 0.5f * gapY : t * gapY * std::exp2(static_cast<float>(4 - from.lv)) * 0.75f;
        nodes_.push_back({.at = {std::trunc(from.at.x + x), std::trunc(from.at.y + y)},
                          .parent = parent,
                          .lv = from.lv + 1,
                          .left = from.left,
                          .top = top});
        grow(static_cast<int>(nodes_.size()) - 1, deepest, gapX, gapY);
    }
}

int Bracket::other(int node) const {
    for (int i = 1; i < static_cast<int>(nodes_.size()); ++i)
        if (i != node && (*this)[i].parent == (*this)[node].parent) return i;
    return node;
}

kit::Point Bracket::meeting(int node) const {
    const Node& from = (*this)[node];
    const kit::Point middle = (*this)[from.parent].at;
    return {middle.x + static_cast<float>(from.top ? from.top : from.left) * 2 * GAP_Y, middle.y};
}

}  // namespace game
