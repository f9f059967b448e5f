#pragma once

#include <map>

#include "features/country_war/CountryWalk.h"
#include "kit/display/Image.h"
#include "kit/display/Sprite.h"

namespace game {

// The roads between the cities, as strings of beads. Some are lit.
class CountryRoads : public kit::Sprite {
public:
    CountryRoads(kit::TexturePtr bead, kit::TexturePtr litBead);
    void light(const std::set<Road>& roads);

private:
    void lay(const Road& road);

    kit::TexturePtr bead_, litBead_;
    std::map<Road, std::shared_ptr<kit::Sprite>> roads_;
};

}  // namespace game
