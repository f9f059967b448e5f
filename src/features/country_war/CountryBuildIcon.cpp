#include "features/country_war/CountryBuildIcon.h"

#include "game/assets/QARNTheme.h"
#include "game/assets/UIFactory.h"
#include "kit/base/Utf8.h"

namespace game {
namespace {

constexpr float FROM_CITY_X = 33, FROM_CITY_Y = 20, CASTLE = 55;
constexpr float NAME_X = -35, NAME_Y = 30, NAME_HEIGHT = 35;
constexpr float BANNER = 0.8f, BANNER_RATE = 6;

}  // namespace

kit::Colour colourOf(int country) {
    constexpr kit::Colour COLOURS[] = {0x8C7A5A, 0x5B93C8, 0xD9523E, 0x57A77A};
    return COLOURS[country >= 1 && country <= 3 ? country : 0];
}

std::string bannerOf(const CountryWarPointVo& city) {
    if (city.isCapital()) return "King_" + std::to_string(countryIndex(city.rule->country)) + "_";
    const bool isMine = city.index == CountryWarPointModel::myPoint;
    const bool hasBanner = (city.play_capture_bl || isMine) && city.play_country >= 1 && city.play_country <= 3;
    return hasBanner ? "flag_" + std::to_string(city.play_country) + "_" : "";
}

CountryBuildIcon::CountryBuildIcon(CityPtr city, Pictures pictures, std::function<void()> tapped)
    : city_(std::move(city)), pictures_(std::move(pictures)) {
    x = static_cast<float>(city_->rule->x) + FROM_CITY_X;
    y = static_cast<float>(city_->rule->y) + FROM_CITY_Y;
    name = city_->rule->name;
    UIFactory::image(this, {.source = pictures_.castle, .x = -CASTLE, .y = -CASTLE + 1});
    addName();
    addCoins();
    onTap(life(), [this, tapped = std::move(tapped)] {
        visibleShining();
        tapped();
    });
}

void CountryBuildIcon::addName() {
    const std::string& written = city_->rule->name;
    const float width = kit::utf16Length(written) == 3 ? 90 : 60;
    band_ =
        UIFactory::quad(this, {.x = NAME_X, .y = NAME_Y, .width = width, .height = NAME_HEIGHT, .color = kit::WHITE});
    line_ = UIFactory::quad(
        this, {.x = NAME_X, .y = NAME_Y + NAME_HEIGHT - 3, .width = width, .height = 3, .color = kit::WHITE});
    const kit::Colour colour = city_->isCapital() ? 0xFFE9A8 : 0xFFFFFF;
    UIFactory::label(this, {.text = written,
                            .x = NAME_X,
                            .y = NAME_Y + 2,
                            .width = width,
                            .textFormat = textFormat(24, colour, kit::Align::Centre)});
}

// As many as its grade, before the gate of a city that can be taken: so large is the prize.
void CountryBuildIcon::addCoins() {
    constexpr float APART = 22, SIZE = 28;
    coins_ = UIFactory::sprite(this);
    const int grade = city_->isCapital() ? 0 : city_->rule->lv;
    for (int i = 0; i < grade; ++i)
        UIFactory::image(coins_.get(),
                         {.source = pictures_.coin,
                          .x = -5 - SIZE / 2 + APART * (static_cast<float>(i) - static_cast<float>(grade - 1) / 2),
                          .y = 22 - SIZE / 2,
                          .width = SIZE,
                          .height = SIZE});
}

void CountryBuildIcon::upData(bool canBeTaken) {
    constexpr kit::Colour FRONT = 0xA8321F;
    band_->tint = canBeTaken ? FRONT : kit::BLACK;
    band_->opacity = canBeTaken ? 1 : 0.6f;
    coins_->visible = canBeTaken;
    const int holder = city_->isCapital()         ? countryIndex(city_->rule->country)
                       : bannerOf(*city_).empty() ? 0
                                                  : city_->play_country;
    line_->tint = colourOf(holder);
    raiseBanner();
}

void CountryBuildIcon::raiseBanner() {
    const std::string wanted = bannerOf(*city_);
    if (banner_ && banner_->name == wanted) return;
    if (banner_) banner_->removeFromParent();
    banner_.reset();
    if (wanted.empty()) return;
    banner_ = std::make_shared<kit::Clip>(pictures_.banner(wanted), BANNER_RATE);
    banner_->name = wanted;
    banner_->pivotX = banner_->width() / 2, banner_->pivotY = banner_->height();
    banner_->scaleX = banner_->scaleY = BANNER;
    insert(banner_, *indexOf(*coins_));  // the coins lie before it
}

void CountryBuildIcon::showShining() {
    constexpr float RESTING = 0.6f;  // beyond the walls of the castle
    if (!ring_) {
        ring_ = kit::centred(std::make_shared<kit::Image>(pictures_.ring));
        ring_->y = 20;
        insert(ring_, 0);
    }
    ring_->scaleX = ring_->scaleY = 0, ring_->opacity = 1;
    kit::animate(ring_, {.scaleX = RESTING, .scaleY = RESTING, .opacity = 0.8f}, {.seconds = 1.2, .repeats = -1});
}

void CountryBuildIcon::visibleShining() {
    if (ring_) ring_->removeFromParent();
    ring_.reset();
}

}  // namespace game
