#include "Bench.h"
#include "game/assets/CCAssets.h"
#include "kit/display/Display.h"
#include "kit/display/Image.h"
#include "kit/display/Surface.h"

using namespace game;

namespace {

// A screen that needs some atlases and shows a picture of each.
class Visit {
public:
    explicit Visit(kit::Display& display)
        : display_(display),
          atlases_{CCpath(AssetsConstant::INSIDE), CCpath(AssetsConstant::CITY_INSIDE),
                   CCpath(AssetsConstant::CITY_ANIME)} {}

    // From the player's tap until the cover is gone and everything stands on the screen.
    double ms() {
        const Stopwatch time;
        CCAssets& assets = CCAssets::instance();
        bool isCovered = false;
        assets.showLoading = [&](std::string_view) { isCovered = true; };
        assets.hideLoading = [&] { isCovered = false; };
        assets.loadAssets(
            atlases_, [this] { build(); }, "SCENE");
        while (isCovered) display_.frame();
        display_.frame();
        const double length = time.ms();
        display_.stage().removeAll();
        assets.disposeAssets(atlases_);
        return length;
    }
    double megabytes() const { return megabytes_; }

private:
    void build() {
        megabytes_ = 0;
        for (const std::string& path : atlases_) {
            const AtlasPtr atlas = CCAssets::instance().getAtlas(path);
            const auto picture = display_.stage().add<kit::Image>(atlas->texture(atlas->names().at(0)));
            const kit::Surface& surface = *picture->texture()->surface();
            megabytes_ += surface.width() * surface.height() * 4 / 1e6;
        }
    }

    kit::Display& display_;
    CCAssets::Paths atlases_;
    double megabytes_ = 0;
};

}  // namespace

void measureAssets(const std::string&) {
    const kit::SystemClock clock;
    kit::Scheduler scheduler(clock);
    kit::Display display({.title = "bench"}, scheduler);
    display.frame();
    Visit city(display);
    const double first = city.ms();
    row("city_pictures", city.megabytes() / first * 1000, "MB/s");
    row("city_again", city.ms(), "ms");
    CCAssets::instance().clean(true);  // while there is a window to free them in
}
