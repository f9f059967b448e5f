#pragma once

#include <string>
#include <vector>

#include "kit/base/Value.h"

namespace game {

// A button of the main menu, as data/menu.json writes it.
struct MenuPlace {
    std::string key;
    std::vector<int> at, elsewhere;  // in the palace and, where it differs, in all other scenes
    bool palaceOnly = false;
    bool hidden = false;  // until something shows it
    bool glows = false;   // until it is tapped for the first time
    kit::Value picture;   // art/menu.py draws it

    void members(auto& visit) {
        visit("key", key), visit("at", at), visit("elsewhere", elsewhere);
        visit("palaceOnly", palaceOnly), visit("hidden", hidden), visit("glows", glows), visit("picture", picture);
    }
};

const std::vector<MenuPlace>& menuPlaces();

}  // namespace game
