#include "features/world_map/MapPlaces.h"

#include <random>

#include "game/rules/MathUtils.h"

namespace game {
namespace {

constexpr kit::Point NODES[] = {{700, 330},  {106, 344}, {168, 115}, {430, 62},   {1037, 80},  {1279, 0},  {1333, 321},
                                {1734, 255}, {1650, 29}, {2087, 79}, {2148, 292}, {2419, 131}, {1084, 336}};
constexpr kit::Point FLAGS[] = {{},          {218, 315}, {223, 79},  {549, 21},   {1155, 61},  {1330, 0},  {1480, 307},
                                {1850, 213}, {1776, 14}, {2161, 33}, {2327, 240}, {2552, 107}, {1169, 396}};
constexpr kit::Point CASTLE{210, 180};
constexpr kit::Point SLOTS[MapPlaces::EACH] = {{200, -140}, {155, -90}, {200, -30}};  // from the middle of the castle

}  // namespace

int drawn(int from, int to) {
    return std::uniform_int_distribution(from, to)(MathUtils::dice());
}

kit::Point MapNodes::place(int node) {
    return NODES[node];
}

kit::Point MapNodes::middle(int node) {
    return {NODES[node].x + CASTLE.x / 2, NODES[node].y + CASTLE.y / 2};
}

kit::Point MapNodes::standing(int node) {
    return {middle(node).x - 90, middle(node).y - 50};
}

kit::Point MapNodes::flag(int campaign) {
    return FLAGS[campaign];
}

std::optional<MapPlaces::Place> MapPlaces::take(int node) {
    auto& slots = taken_.at(static_cast<std::size_t>(node));
    for (std::size_t i = 0; i < EACH; ++i)
        if (!slots[i]) return slots.set(i), Place{node, i};
    return std::nullopt;
}

kit::Point MapPlaces::point(const Place& place) {
    const kit::Point middle = MapNodes::middle(place.node);
    return {middle.x + SLOTS[place.slot].x, middle.y + SLOTS[place.slot].y};
}

}  // namespace game
