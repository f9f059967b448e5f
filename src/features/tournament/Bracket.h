#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "kit/display/Geometry.h"

namespace game {

// The tree on which the players of a tournament fight their way to its middle, half of them from each side.
class Bracket {
public:
    struct Node {
        kit::Point at;
        int parent = -1;  // none
        int lv = 0;       // 0: the middle
        int left = 0;     // −1 on the left half, 1 on the right
        int top = 0;      // −1: the upper one of a pair, 1: the lower
    };

    Bracket() = default;
    Bracket(int positions, int sceneWidth);  // leaves for so many

    const std::vector<Node>& nodes() const { return nodes_; }
    const Node& operator[](int node) const { return nodes_[static_cast<std::size_t>(node)]; }
    const std::vector<int>& leaves() const { return leaves_; }  // in the order of the positions
    int other(int node) const;                                  // of the same pair
    kit::Point meeting(int node) const;                         // where he fights the one of the same pair
    bool isFirst(int node) const { return node < other(node); }

private:
    void grow(int parent, int deepest, float gapX, float gapY);

    std::vector<Node> nodes_;
    std::vector<int> leaves_;
};

}  // namespace game
