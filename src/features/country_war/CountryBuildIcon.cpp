/*
 * Draws one city on the map of the countries. The constructor sets what stays the same, such as
 * castle, name and coins; upData() sets what changes with the holder and has to be called before a
 * banner appears. The ring of light is started from outside and ends with a tap.
 */
#include "features/country_war/CountryBuildIcon.h"

#include "game/sheets/SheetFile.h"
#include "kit/base/Utf8.h"
#include "kit/display/Tween.h"

namespace game {

std::string bannerOf(const CountryWarPointVo& city) {
    const std::string atlas = "COUNTRY_WAR_MAP:";
    // A capital goes by the country in its rule, whoever holds it. The names end in an underscore
    // because they are the beginning of the names of several frames.
    if (city.isCapital()) return atlas + "King_" + std::to_string(countryIndex(city.rule->country)) + "_";
    const bool isMine = city.index == CountryWarPointModel::myPoint;
    // Any other city needs to be captured or the player's own, and to have a holder from 1 to 3.
    const bool hasBanner = (city.play_capture_bl || isMine) && city.play_country >= 1 && city.play_country <= 3;
    return hasBanner ? atlas + "flag_" + std::to_string(city.play_country) + "_" : "";
}

CountryBuildIcon::CountryBuildIcon(CityPtr city, std::function<void()> tapped)
    : sheet_(*this, SheetFile::items("map/war-city")), city_(std::move(city)) {
    constexpr float FROM_CITY_X = 33, FROM_CITY_Y = 20;
    // Read from city_, since the parameter has been moved from.
    const Rule_CountryWarPoint& rule = *city_->rule;
    x = static_cast<float>(rule.x) + FROM_CITY_X, y = static_cast<float>(rule.y) + FROM_CITY_Y;
    name = rule.name;
    // Before the gate of a city that can be taken lie as many coins as its grade: so large is the prize.
    const int coins = city_->isCapital() ? 0 : rule.lv;
    // The list of coins has empty entries, one for each coin. Three coins start at -8 - 33 = -41,
    // further left the more there are.
    sheet_.fill({{"castle", "COUNTRY_WAR_MAP:lv_" + std::to_string(rule.lv)},
                 {"name", rule.name},
                 {"width", kit::utf16Length(rule.name) == 3 ? 90 : 60},
                 {"nameColour", city_->isCapital() ? "price" : "bright"},
                 {"coins", Value::List(static_cast<std::size_t>(coins))},
                 {"coinsX", -8 - 11 * coins}});
    banner_ = sheet_.find("banner")->add<kit::Clip>(std::vector<kit::TexturePtr>(), 6.F);
    onTap(life(), [this, tapped = std::move(tapped)] {
        visibleShining();
        tapped();
    });
}

void CountryBuildIcon::upData(bool canBeTaken) {
    constexpr const char* COLOURS[] = {"#8C7A5A", "#5B93C8", "#D9523E", "#57A77A"};  // of nobody, and of the countries
    const std::string banner = bannerOf(*city_);
    // An index into COLOURS: 0 for nobody, so a city without a banner gets the first colour.
    const int holder = city_->isCapital() ? countryIndex(city_->rule->country)
                       : banner.empty()   ? 0
                                          : city_->play_country;
    // The sheet still has the banner of the last call, so frames are loaded only for a new one.
    // The change below must therefore come last.
    if (banner != sheet_.words()["banner"].text()) {
        banner_->setFrames(SheetFile::frames(banner));
        banner_->fitTexture();
        // The pivot is the middle of the foot, so banners of different size stand on the same
        // spot. It needs the size that fitTexture() has just set.
        banner_->pivotX = banner_->width() / 2, banner_->pivotY = banner_->height();
    }
    sheet_.change({{"canBeTaken", canBeTaken}, {"country", COLOURS[holder]}, {"banner", banner}});
}

void CountryBuildIcon::showShining() {
    constexpr float RESTING = 0.6f;  // beyond the walls of the castle
    sheet_.change({{"shines", true}});
    const auto ring = sheet_.find<kit::Image>("ring");
    // Ends a ring that is still growing, so that a second call starts over instead of adding a
    // tween.
    kit::stopTweens(*ring);
    ring->scaleX = ring->scaleY = 0, ring->opacity = 1;
    kit::animate(ring, {.scaleX = RESTING, .scaleY = RESTING, .opacity = 0.8f}, {.seconds = 1.2, .repeats = -1});
}

void CountryBuildIcon::visibleShining() {
    sheet_.change({{"shines", false}});
    kit::stopTweens(*sheet_.find<kit::Image>("ring"));
}

}  // namespace game
