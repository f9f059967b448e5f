/*
 * Lays a string of beads for each road between two cities and keeps it under that road, so that
 * light() can later change its look without laying it again.
 */
#include "features/country_war/CountryRoads.h"

#include <cmath>
#include <numbers>

#include "game/model/CountryWarPointModel.h"

namespace game {

CountryRoads::CountryRoads(kit::TexturePtr bead, kit::TexturePtr litBead)
    : bead_(std::move(bead)), litBead_(std::move(litBead)) {
    touchable = false;
    // A road met from both its ends is laid once, smaller index first: {2, 5} but not {5, 2}.
    // Roads to be lit have to be named in the same order.
    for (const auto& [index, city] : CountryWarPointModel::cities())
        for (const int other : roadsFrom(index))
            if (index < other) lay({index, other});
    // Gives the new beads their size, pivot and dim look.
    light({});
}

// A little bent, and away from the castles at both ends.
void CountryRoads::lay(const Road& road) {
    constexpr float GATE_X = 33, GATE_Y = 40, CASTLE = 42, APART = 12, BEND = 0.1f;
    const auto gate = [&](int index) {
        const CityPtr city = CountryWarPointModel::find(index);
        return kit::Point{static_cast<float>(city->rule->x) + GATE_X, static_cast<float>(city->rule->y) + GATE_Y};
    };
    const kit::Point from = gate(road.first), to = gate(road.second);
    const float dx = to.x - from.x, dy = to.y - from.y, length = std::hypot(dx, dy);
    const auto beads = roads_[road] = add<kit::Sprite>();
    // A road 120 long has beads at 42, 54, 66 and 78; one shorter than 84 has none.
    for (float at = CASTLE; at <= length - CASTLE; at += APART) {
        // The sine is 0 at both ends and 1 halfway, where the bead lies a tenth of the length to
        // the side.
        const float part = at / length, bend = BEND * std::sin(part * std::numbers::pi_v<float>);
        const auto bead = beads->add<kit::Image>(bead_);
        bead->x = from.x + dx * part - dy * bend, bead->y = from.y + dy * part + dx * bend;
    }
}

void CountryRoads::light(const std::set<Road>& lit) {
    for (const auto& [road, beads] : roads_) {
        const bool isLit = lit.contains(road);
        beads->opacity = isLit ? 1 : 0.6f;
        for (const auto& child : beads->children()) {
            // Holds as long as lay() adds nothing but images.
            auto& bead = static_cast<kit::Image&>(*child);
            bead.setTexture(isLit ? litBead_ : bead_);
            bead.fitTexture();
            bead.centrePivot();
        }
    }
}

}  // namespace game
