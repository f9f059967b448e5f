#pragma once

#include <map>
#include <optional>
#include <string>
#include <vector>

#include "game/walking/RoleStatus.h"
#include "kit/base/Value.h"
#include "kit/display/Geometry.h"

namespace game {

using kit::Value;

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
    void grow(int parent, int deepest, float gapX);

    std::vector<Node> nodes_;
    std::vector<int> leaves_;
};

// A tournament as the server tells it, without pictures: who takes part, who stands where, and who goes where next.
//
//     Contest contest("赵云", 960);
//     contest.gather(players);
//     contest.draw(names);              // the bracket
//     for (const Contest::Walk& walk : contest.result(survivors)) …
//     for (const Contest::Walk& walk : contest.meet()) …  // some seconds later
class Contest {
public:
    struct Player {
        std::string nickname;
        int pic = 15;
        kit::Point at;
        int node = -1;  // on the tree
        bool isShown = true;
        bool single = false;  // he has gone on without a fight, before the server's word
    };
    struct Leg {
        kit::Point to;
        float seconds;
    };
    struct Walk {
        std::string nickname;
        std::vector<Leg> way;
        int ends = STATUS_STAND;  // what he does when he is there
        bool looksRight = false;
        bool isBeaten = false;
        bool isCrowded = false;  // others fight right above him
    };
    using Walks = std::vector<Walk>;
    enum class News { NONE, NOT_DRAWN, BEATEN, STAYS, WINS };  // of the player himself

    Contest(std::string self, int sceneWidth) : self_(std::move(self)), width_(sceneWidth) {}

    const std::map<std::string, Player>& players() const { return players_; }
    const Bracket& tree() const { return tree_; }
    const std::vector<int>& wonWays() const { return wonWays_; }  // nodes from which somebody went up
    bool isSelfOut() const { return selfOut_; }
    bool hasBegun() const { return !names_.empty(); }       // the bracket is known
    bool stands() const { return !tree_.nodes().empty(); }  // the tree is there

    void gather(const Value& players);
    void join(const Value& player);
    void leave(const std::string& nickname);

    // The bracket: in the order of its positions, empty ones as "". Whoever is not in it is gone.
    News draw(const std::vector<std::string>& names);
    News result(const std::vector<std::string>& names, Walks& walks);
    Walks toLeaves();
    Walks meet();
    Walks onSingleComplete(const std::string& nickname);  // he wins at once, and nobody walks

    // Of a tournament that has gone on without the player, the positions of those who are still in it.
    static std::vector<std::string> restored(const Value& players);

private:
    static constexpr int ROWS = 4, COLUMNS = 8;

    kit::Point place(std::size_t index) const;
    void add(const Value& record, std::size_t index);
    bool has(const std::vector<std::string>& names) const;
    void keepOnly(const std::vector<std::string>& names);
    void grow(std::size_t positions);
    Player* on(int node);
    void settle(Player& winner, Walks& walks);
    static bool looksRight(const Bracket::Node& node) { return node.left < 0; }

    std::string self_;
    int width_;
    std::map<std::string, Player> players_;
    std::vector<std::string> places_;  // of the gathering; empty ones are free
    std::vector<std::string> names_;   // of the last list
    Bracket tree_;
    std::vector<int> wonWays_;
    bool selfOut_ = false;
};

// When the next tournament begins, by the server's clock: each day at noon and at nine, with ten minutes to sign up.
struct Opening {
    std::string time;  // 12:00
    int seconds = 0;   // until it is too late to sign up, and some more

    static Opening next(double now, int zone);  // ms since 1970; UTC minus the server's time, in seconds
};

}  // namespace game
