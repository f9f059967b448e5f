#include "game/core/MenuFile.h"

#include "game/core/OwnFile.h"

namespace game {

const std::vector<MenuPlace>& menuPlaces() {
    static const std::vector<MenuPlace> places = [] {
        auto read = readOwnFile<std::vector<MenuPlace>>("menu.json");
        for (const MenuPlace& place : read)
            if (place.at.size() != 2 || place.elsewhere.size() % 2 != 0)
                throw std::runtime_error("menu.json, " + place.key + ": a place is written [x, y]");
        return read;
    }();
    return places;
}

}  // namespace game
