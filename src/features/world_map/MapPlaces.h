#pragma once

#include <array>
#include <bitset>
#include <optional>

#include "kit/display/Geometry.h"

namespace game {

// Where the campaigns lie on the scroll, 1 to 12, and the capital. Places are those of their upper left corners.
struct MapNodes {
    static constexpr int CAPITAL = 0, CAMPAIGNS = 12;

    static kit::Point place(int node);
    static kit::Point middle(int node);
    static kit::Point standing(int node);  // of the player's own figure
    static kit::Point flag(int campaign);  // of who has captured it
};

// Who stands beside which campaign, or is on his way there: three at each, at most.
class MapPlaces {
public:
    static constexpr std::size_t EACH = 3;
    struct Place {
        int node = 0;
        std::size_t slot = 0;
    };

    bool isFull(int node) const { return taken_.at(static_cast<std::size_t>(node)).all(); }
    std::optional<Place> take(int node);  // the first that is free
    void leave(const Place& place) { taken_.at(static_cast<std::size_t>(place.node)).reset(place.slot); }

    static kit::Point point(const Place& place);

private:
    std::array<std::bitset<EACH>, MapNodes::CAMPAIGNS + 1> taken_;
};

int drawn(int from, int to);  // one of these numbers

}  // namespace game
