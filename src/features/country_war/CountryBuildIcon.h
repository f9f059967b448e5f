#pragma once

#include <functional>

#include "game/model/CountryWarPointModel.h"
#include "kit/display/Clip.h"
#include "kit/display/Sprite.h"
#include "kit/display/Tween.h"

namespace game {

// A city on the map of the countries: its castle by its grade, its name, and the banner of whoever holds it.
class CountryBuildIcon : public kit::Sprite {
public:
    struct Pictures {
        kit::TexturePtr castle, coin, ring;
        std::function<std::vector<kit::TexturePtr>(std::string_view)> banner;  // all that begin so
    };
    CountryBuildIcon(CityPtr city, Pictures pictures, std::function<void()> tapped);

    void upData(bool canBeTaken);  // who holds it has changed
    void showShining();            // a ring grows out of it, again and again, until it is tapped
    void visibleShining();

private:
    void addName();
    void addCoins();
    void raiseBanner();

    CityPtr city_;
    Pictures pictures_;
    std::shared_ptr<kit::Quad> band_, line_;
    std::shared_ptr<kit::Sprite> coins_;
    std::shared_ptr<kit::Clip> banner_;
    std::shared_ptr<kit::Image> ring_;
};

kit::Colour colourOf(int country);                    // 0: of nobody
std::string bannerOf(const CountryWarPointVo& city);  // empty: it has none

}  // namespace game
