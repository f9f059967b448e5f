#pragma once

#include "game/model/CountryWarPointModel.h"
#include "game/sheets/Sheet.h"
#include "kit/display/Clip.h"

namespace game {

// A city on the map of the countries: its castle by its grade, its name, and the banner of whoever holds it.
class CountryBuildIcon : public kit::Sprite {
public:
    CountryBuildIcon(CityPtr city, std::function<void()> tapped);

    void upData(bool canBeTaken);  // who holds it has changed
    void showShining();            // a ring grows out of it, again and again, until it is tapped
    void visibleShining();

private:
    Sheet sheet_;
    std::shared_ptr<kit::Clip> banner_;
    CityPtr city_;
};

std::string bannerOf(const CountryWarPointVo& city);  // as sheets name it; empty: it has none

}  // namespace game
