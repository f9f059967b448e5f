/*
 * Works out the tournament without drawing it: who is there, where each one stands and how the
 * bracket moves on. gather, join and leave keep a crowd in rows; draw fixes the order of names_,
 * by which the leaves are given out once toLeaves or the first result makes the tree. Then result
 * and meet take turns: result moves winners up to the parent node, meet sends pairs to their next
 * fight, and both give back Walks for the caller to play.
 */
#include "features/tournament/Contest.h"

#include <algorithm>
#include <bit>
#include <cmath>
#include <utility>

#include "game/rules/MathUtils.h"
#include "game/walking/BaseView.h"

namespace game {
namespace {

constexpr float TOP = 35, HEIGHT = 540, GAP_Y = (HEIGHT - TOP) / 30;

int figureOf(int pic) {
    constexpr int USUAL = 15;
    return onMap(pic) == pic ? pic : USUAL;
}

}  // namespace

// ---- the tree

Bracket::Bracket(int positions, int sceneWidth) {
    // Nodes are added depth first, left half before right and upper before lower, so of 8 names
    // the first four start on the left. deepest rounds up to a full tree: 8 positions give 3
    // levels, 5 also 3, 16 give 4. At least two positions are required, since the halves already
    // have level 1 and grow stops only at deepest itself.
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
        grow(half, deepest, gapX);
    }
}

void Bracket::grow(int parent, int deepest, float gapX) {
    // A copy, as push_back below may move the nodes and leave a reference dangling.
    const Node from = (*this)[parent];
    if (from.lv == deepest) return leaves_.push_back(parent);
    const auto side = static_cast<float>(from.left);
    for (const int top : {-1, 1}) {
        const auto t = static_cast<float>(top);
        const bool isOutermost = from.lv == 3;
        // Pairs close up towards the leaves: children of level 1 lie 6 gaps, about 101, above and
        // below their parent, those of level 2 only 3 gaps. Children of level 3 are half a gap
        // off, and the lower one stands 3 gaps further out.
        const float x = isOutermost ? side * (0.5f * gapX + (top > 0 ? 3 * GAP_Y : 0)) : side * (gapX + t * GAP_Y);
        const float y = isOutermost ? t * 0.5f * GAP_Y : t * GAP_Y * std::exp2(static_cast<float>(4 - from.lv)) * 0.75f;
        nodes_.push_back({.at = {std::trunc(from.at.x + x), std::trunc(from.at.y + y)},
                          .parent = parent,
                          .lv = from.lv + 1,
                          .left = from.left,
                          .top = top});
        grow(static_cast<int>(nodes_.size()) - 1, deepest, gapX);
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
    // Two gaps, about 34, beside the parent: the upper or left one to its left, the lower or right
    // one to its right, so the two face each other.
    return {middle.x + static_cast<float>(from.top ? from.top : from.left) * 2 * GAP_Y, middle.y};
}

// ---- before the fights

kit::Point Contest::place(std::size_t index) const {
    constexpr float WIDTH = 960, LEFT = 80, TOP = 140, ACROSS = 105, DOWN = 100, SHIFT = 50;
    const auto row = static_cast<float>(index / COLUMNS), column = static_cast<float>(index % COLUMNS);
    // Column 2 of the first row is at 80 + 210 = 290. A scene 1060 wide centres the block and
    // gives 340; one 480 wide squeezes it and gives 145.
    const float x = LEFT + ACROSS * column + (index / COLUMNS % 2 ? SHIFT : 0), room = static_cast<float>(width_);
    return {room < WIDTH ? x * room / WIDTH : x + (room - WIDTH) / 2, TOP + DOWN * row};
}

void Contest::add(const Value& record, std::size_t index) {
    const std::string& name = record["nickname"].text();
    if (index >= places_.size()) places_.resize(index + 1);
    places_[index] = name;
    players_[name] = {.nickname = name,
                      .pic = figureOf(record["pic"].integer()),
                      .at = place(index),
                      .isShown = index < ROWS * COLUMNS};
}

// There is room for 32. A player who is not among them takes the place of one of them.
void Contest::gather(const Value& players) {
    players_.clear(), places_.clear();
    for (const Value& record : players.items()) add(record, places_.size());
    const auto self = players_.find(self_);
    if (self == players_.end() || self->second.isShown) return;
    // He is hidden only when his index is ROWS * COLUMNS or more, so places_ reaches beyond every
    // index that can come up here.
    const auto hidden = std::uniform_int_distribution<std::size_t>(0, ROWS * COLUMNS - 1)(MathUtils::dice());
    Player& other = players_.at(places_[hidden]);
    self->second.at = other.at;
    self->second.isShown = true, other.isShown = false;
}

void Contest::join(const Value& player) {
    if (stands() || players_.contains(player["nickname"].text())) return;
    // Emptied places are filled first: with A, an empty place and C he gets index 1. With none
    // free the index is one past the last, and add makes room.
    const auto free = std::find(places_.begin(), places_.end(), "");
    add(player, static_cast<std::size_t>(free - places_.begin()));
}

void Contest::leave(const std::string& nickname) {
    players_.erase(nickname);
    if (!nickname.empty()) std::replace(places_.begin(), places_.end(), nickname, std::string());
}

// ---- the bracket

bool Contest::has(const std::vector<std::string>& names) const {
    return std::find(names.begin(), names.end(), self_) != names.end();
}

void Contest::keepOnly(const std::vector<std::string>& names) {
    std::erase_if(players_, [&](const auto& player) {
        return std::find(names.begin(), names.end(), player.first) == names.end();
    });
}

Contest::News Contest::draw(const std::vector<std::string>& names) {
    // Has to be read before keepOnly, which strikes out whoever is not in names.
    const bool wasThere = players_.contains(self_);
    names_ = names;
    keepOnly(names);
    for (std::size_t i = 0; i < names.size(); ++i)
        if (const auto player = players_.find(names[i]); player != players_.end())
            player->second.at = place(i), player->second.isShown = i < ROWS * COLUMNS;
    selfOut_ = !has(names);
    return wasThere && selfOut_ ? News::NOT_DRAWN : News::NONE;
}

void Contest::grow(std::size_t positions) {
    tree_ = Bracket(static_cast<int>(positions), width_);
    wonWays_.clear();
    // There are at least as many leaves as names: 5 names get 8 leaves, and the last 3 stay free.
    // So does the leaf of a name without a player.
    for (std::size_t i = 0; i < positions; ++i)
        if (const auto player = players_.find(names_[i]); player != players_.end())
            player->second.node = tree_.leaves()[i];
}

Contest::Walks Contest::toLeaves() {
    constexpr float WALK = 3;
    if (names_.size() < 2) return {};
    grow(names_.size());
    Walks walks;
    for (auto& [name, player] : players_) {
        if (player.node < 0) continue;
        const Bracket::Node& leaf = tree_[player.node];
        player.at = leaf.at, player.isShown = true;
        walks.push_back({.nickname = name, .way = {{leaf.at, WALK}}, .looksRight = looksRight(leaf)});
    }
    return walks;
}

// The first call makes the tree with these names on its leaves; later ones move the named players
// up a node. If the player is among 8 names and missing from the next 4, the answer is BEATEN, and
// NONE after that, as selfOut_ remembers it.
Contest::News Contest::result(const std::vector<std::string>& names, Walks& walks) {
    if (names.empty()) return News::NONE;
    const bool wasIn = has(names_), isIn = has(names);
    names_ = names;
    if (!stands()) {
        keepOnly(names);
        walks = toLeaves();
    } else {
        // Whoever has gone up through onSingleComplete is not moved twice; the exchange clears his
        // mark, so that the next result counts for him again.
        for (const std::string& name : names)
            if (const auto player = players_.find(name); player != players_.end())
                if (!std::exchange(player->second.single, false)) settle(player->second, walks);
    }
    if (selfOut_ && !isIn) return News::NONE;
    selfOut_ = !isIn;
    if (selfOut_) return wasIn ? News::BEATEN : News::NONE;
    return names.size() == 1 ? News::WINS : News::STAYS;
}

Contest::Player* Contest::on(int node) {
    for (auto& [name, player] : players_)
        if (player.node == node) return &player;
    return nullptr;
}

// The winner goes up to the node between them; the other one goes back to his own, from late fights by a detour.
void Contest::settle(Player& winner, Walks& walks) {
    constexpr float UP = 0.9f, ASIDE = 1, BACK = 2;
    const int from = winner.node, to = from < 0 ? -1 : tree_[from].parent;
    if (to < 0) return;
    if (Player* loser = on(tree_.other(from))) {
        const Bracket::Node& home = tree_[loser->node];
        std::vector<Leg> way = {{home.at, BACK}};
        // With 8 positions the first fights are at level 2, so the beaten one goes to the height
        // of his home first, then along to it. With 16 they are at level 3 and he goes straight
        // back.
        if (to != 0 && tree_[to].lv < 3) way.insert(way.begin(), {{tree_[to].at.x, home.at.y}, ASIDE});
        walks.push_back({.nickname = loser->nickname, .way = way, .looksRight = looksRight(home), .isBeaten = true});
    }
    wonWays_.push_back(from);
    winner.node = to, winner.at = tree_[to].at;
    walks.push_back({.nickname = winner.nickname, .way = {{winner.at, UP}}, .looksRight = looksRight(tree_[to])});
}

// Two who meet fight until the next result; one without an opponent goes up alone.
Contest::Walks Contest::meet() {
    constexpr float NEARER = 1, TOGETHER = 0.5f;
    Walks walks;
    for (const std::string& name : names_) {
        const auto found = players_.find(name);
        if (found == players_.end() || found->second.node <= 0) continue;
        const int node = found->second.node;
        const Player* other = on(tree_.other(node));
        const bool isFight = other && std::find(names_.begin(), names_.end(), other->nickname) != names_.end();
        const kit::Point up = tree_[tree_[node].parent].at, point = tree_.meeting(node);
        // Each of a pair gets his own walk: along at his own height to the x of the meeting point,
        // then up or down to it. One without an opponent walks to the parent's place, but his node
        // stays the same until he is settled.
        if (isFight)
            walks.push_back({.nickname = name,
                             .way = {{{point.x, tree_[node].at.y}, NEARER}, {point, TOGETHER}},
                             .ends = STATUS_FIGHT,
                             .looksRight = tree_.isFirst(node),
                             .isCrowded = tree_[node].lv > 3});
        else
            walks.push_back({.nickname = name, .way = {{up, NEARER}}, .looksRight = looksRight(tree_[node])});
    }
    return walks;
}

Contest::Walks Contest::onSingleComplete(const std::string& nickname) {
    Walks walks;
    const auto winner = players_.find(nickname);
    // The mark stays until the next result, so a repeated call moves nobody.
    if (winner == players_.end() || std::exchange(winner->second.single, true)) return walks;
    settle(winner->second, walks);
    // Only the last leg is left, with no time to it, which puts them in place at once.
    for (Walk& walk : walks) walk.way = {{walk.way.back().to, 0}};
    return walks;
}

std::vector<std::string> Contest::restored(const Value& players) {
    std::vector<std::pair<std::size_t, std::string>> alive;
    for (std::size_t i = 0; i < players.size(); ++i)
        if (players[i]["isdead"].integer() == 0) alive.emplace_back(i, players[i]["nickname"].text());
    std::vector<std::string> names;
    if (alive.size() < 2) return names;
    // Too many for the tree of 16: the whole list goes back in its order, beaten players included.
    if (alive.size() > 16) {
        for (const Value& player : players.items()) names.push_back(player["nickname"].text());
        return names;
    }
    const std::size_t positions = std::bit_ceil(alive.size()), first = players.size() > 16 ? 32 : 16;
    names.resize(positions);
    for (std::size_t i = 0; i < alive.size(); ++i) {
        // Scales the old index to the present round: of 16 players with 5 alive there are 8
        // positions, and index 10 becomes 5. With 40 players index 39 would give 9, which the min
        // holds at 7. If the place is taken the search goes on, round the end if need be, and
        // finds one, since positions is never below the number alive.
        std::size_t at = alive.size() == positions ? i : std::min(alive[i].first * positions / first, positions - 1);
        while (!names[at].empty()) at = (at + 1) % positions;  // his last opponent is not beaten yet
        names[at] = alive[i].second;
    }
    return names;
}

// ---- when it begins

Opening Opening::next(double now, int zone) {
    constexpr int MINUTE = 60, HOUR = 60 * MINUTE, DAY = 24 * HOUR, LEFT_OPEN = 10;
    constexpr int NOON = 12 * HOUR + 10 * MINUTE, EVENING = 21 * HOUR + 10 * MINUTE;
    const double today = std::fmod(now / 1000 - zone, DAY);
    // The next opening takes over one minute after closing. At 20:00 the answer is 21:00 with
    // 76200 - 72000 + 10 = 4210 seconds; at 22:00 it is 12:00 with 51010, a day having been added.
    // In the minute after closing, seconds falls from 10 to -50.
    const bool isNight = today >= EVENING + MINUTE, isAfternoon = today >= NOON + MINUTE;
    const double closes = isNight ? NOON + DAY : isAfternoon ? EVENING : NOON;
    return {.time = isAfternoon && !isNight ? "21:00" : "12:00",
            .seconds = static_cast<int>(std::floor(closes - today)) + LEFT_OPEN};
}

}  // namespace game
